import { resource, ResourceRef } from '@angular/core';
import { patiently } from '@app/core/look-up';
import { CommPreference } from '@app/core/records/comm-preference';
import { Indicator, toIndicator } from '@app/core/records/indicator';

/** Where a list of channels is kept, and where it is changed. */
export interface ChannelSource {
  stored: () => Promise<CommPreference[]>;
  fetch: () => Promise<CommPreference[]>;
  update: (commPrefType: string, isActive: Indicator) => Promise<void>;
}

/** The channels of one subject as their switches show them. To be made with the page. */
export class ChannelList {
  readonly channels: ResourceRef<CommPreference[]>;

  constructor(private readonly source: ChannelSource) {
    this.channels = resource({ loader: () => this.load(), defaultValue: [] });
  }

  get rows(): CommPreference[] {
    return this.channels.hasValue() ? this.channels.value() : [];
  }

  /** The channels that the backend has switched on. */
  get active(): string[] {
    return this.rows.filter(({ isActive }) => isActive === 'Y').map(({ commPrefType }) => commPrefType);
  }

  /** Shows what holds, which also puts back a switch whose change wasn't made. */
  async readAgain(): Promise<void> {
    const rows = await this.source.stored().catch(() => this.rows);
    this.channels.set(rows.map((row) => ({ ...row, isChecked: row.isActive === 'Y' })));
  }

  /** Moves a switch, while its change is still to be made. */
  show(commPrefType: string, isChecked: boolean): void {
    this.channels.set(this.rows.map((row) => (row.commPrefType === commPrefType ? { ...row, isChecked } : row)));
  }

  send(commPrefType: string, isOn: boolean): Promise<void> {
    return this.source.update(commPrefType, toIndicator(isOn));
  }

  private async load(): Promise<CommPreference[]> {
    const stored = await this.source.stored();
    return stored.length ? stored : patiently(() => this.source.fetch());
  }
}
