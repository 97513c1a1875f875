/** One stored service point. */
export interface ServicePoint {
  countryCd: string;
  svpName: string;
  svpRegion?: string;
  svpFacCd?: string;
  addLn1?: string;
  addLn2?: string;
  addLn3?: string;
  suburb?: string;
  ctyNm?: string;
  state?: string;
  postCd?: string;
  telephone?: string;
  dropOff?: string;
  collection?: string;
  open_Hour_Monday_to_Friday?: string;
  close_Hour_Monday_to_Friday?: string;
  open_Hour_Saturday?: string;
  close_Hour_Saturday?: string;
  open_Hour_Sunday?: string;
  close_Hour_Sunday?: string;
  open_Hour_Holiday?: string;
  close_Hour_Holiday?: string;
  /** Lunch break. */
  start_Food_Hour?: string;
  end_Food_Hour?: string;
}

/** Service points by state. */
export interface ServicePointsGroupData {
  servicePointsGroup: { servicePointDetailsList: ServicePoint[] }[];
}

/** One state in the filter of the service points. */
export interface ServicePointFilter {
  /** The state, or "common_all". */
  svpCategory: string;
  svpCount: number;
  svpCategorySelected: boolean;
}
