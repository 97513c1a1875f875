import { AccountChannels } from './account.channels';
import { DataChannels } from './data.channels';
import { PagesChannels } from './pages.channels';
import { SessionChannels } from './session.channels';
import { ShipmentChannels } from './shipment.channels';

/** What travels on each channel of the event bus. A channel exists once its area's file names it; `[]` says that it carries nothing. */
export interface ChannelValues extends AccountChannels, DataChannels, PagesChannels, SessionChannels, ShipmentChannels {}

export type Channel = keyof ChannelValues;

/** A channel that carries nothing. */
export type PlainChannel = { [C in Channel]: [] extends ChannelValues[C] ? C : never }[Channel];
