/** Announces an outage, or tells that there is one. */
export interface MaintenanceNotice {
  title: string;
  desc: string;
  timeWindow: string;
  typeDownOrNotify: 'DOWN' | 'NOTIFY';
  /** "ALL" or the country it is about. */
  countryCd: string;
}
