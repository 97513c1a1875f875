/** What the phone keeps of something that was sent, for as long as it is unclear what became of it. */
export interface Sent {
  /** In milliseconds. */
  sentAt: number;
  /** The same of the first time, if it was sent again. */
  orderedAt: number;
  /** By this the backend knows an order: what is sent again unchanged is the same one. */
  transactionID: string;
  /** Tells whether something else has the same content, and nothing about that content. */
  content: string;
}
