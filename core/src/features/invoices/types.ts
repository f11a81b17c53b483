import type { Cents } from '@core/services/format/money';

export interface InvoiceLineItem {
  /** "fee" marks a return fee. */
  type?: string;
  description?: string;
  amountCents?: Cents;
}

/** A housing payment that the member still has to settle with us. */
export interface HousingInvoice {
  id: string;
  invoiceNumber?: string;
  status: 'open' | 'processing' | 'paid' | (string & {});
  /** "INN_RENT", "INN_MORTGAGE", "HOUSING_VENMO", "HOUSING_RPPS" or "HOUSING_VACCOUNT". */
  invoiceType?: string;
  amountRemainingCents?: Cents;
  totalAmountCents?: Cents;
  lineItems?: InvoiceLineItem[];
  initiatedAt?: string;
  dueAt?: string;
}

export interface InvoicePayment {
  invoiceId: string;
  /** The account’s `accountId`. */
  bankAccountId: string | number;
  amountCents: Cents;
}
