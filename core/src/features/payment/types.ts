/** One movement of the lease account; dollars. */
export interface LedgerHistoryEntry {
  id: string;
  type: 'CHARGE' | 'CREDIT' | 'PAYMENT';
  description: string;
  amount: number;
  /** YYYY-MM-DD */
  date: string;
}

export interface CheckShippingFee {
  mailType: string;
  /** In dollars. */
  fee: number;
}
