import { Indicator } from './indicator';

/** One customer account number of the user. */
export interface ExpressAccount {
  _id?: string;
  accountNo: string;
  /** With "N" it is no payer for shipments and pickups. */
  localImp?: Indicator;
}
