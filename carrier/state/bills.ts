import dayjs from 'dayjs';
import type { State } from './state.ts';
import type { User } from './users.ts';

export interface Bill {
  invoiceNo: string;
  amount: string;
  createdDt: string;
}

const AMOUNTS = ['58.32', '214.90', '17.05'];

/** The latest invoices in the billing portal, the newest first; none without an account there. */
export function billsOf(state: State, { billing }: User): Bill[] {
  if (billing !== 'open') return [];
  return AMOUNTS.map((amount, index) => {
    const created = dayjs(state.now()).startOf('month').subtract(index, 'month').add(9, 'hour');
    return { invoiceNo: `INV${created.format('YYYYMM')}`, amount: `${amount} EUR`, createdDt: created.toISOString() };
  });
}
