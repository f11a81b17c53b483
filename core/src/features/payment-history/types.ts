import type { Cents, Dollars } from '@core/services/format/money';

export type MoneyAccountType =
  'BANK_ACCOUNT' | 'THIRD_PARTY_CARD' | 'ZELK_CARD' | 'POINTS' | 'CASH' | 'CHECK_LOCKBOX' | 'BNPL' | 'VENMO';

/** The money account that a payment was made from. */
export interface PaymentMethodDetails {
  moneyAccountType?: MoneyAccountType;
  /** The bank, the card's brand or its product. */
  name?: string;
  /** Of other issuers' cards: "debit_card", "hsa_or_fsa_debit_card", else a credit card. */
  cardType?: string;
  lastFour?: string | number;
  cardId?: number | string;
  bnplPaymentDetails?: { bnplProvider?: string };
}

export interface PaymentProgressStep {
  name: string;
  isReached: boolean;
  isErrorState: boolean;
  /** On the step that records a cancellation. */
  isCheckCanceled?: boolean;
  timestamp?: string;
}

/** As the bank posting names the payment. */
export interface PostingDataEntry {
  achCompanyName?: string;
  companyDiscretionaryData?: string;
  individualName?: string;
}

/** A payment as the service sends it. */
export interface PaymentRecord {
  id: string;
  /** Names the submission that made the payment. */
  requestId?: string;
  status?: string;
  rawPaymentStatus?: string;
  statusMessage?: string;
  /** When a failed debit will be tried again automatically. */
  retryAt?: string;
  /** What a retry still collects: less than was declined once the member has paid toward the card. */
  retryCents?: Cents;
  /** A flow code such as "IN_NETWORK_CARDLESS", or a flow label such as "Venmo". */
  paymentFlowType?: string;
  isAutoPay?: boolean;
  /** "VIRTUAL_ACCOUNT" for what went through the member's virtual account. */
  paymentMethod?: string;
  paymentMethodDetails?: PaymentMethodDetails;
  paymentProgress?: PaymentProgressStep[];
  postingData?: PostingDataEntry[];
  cancellation?: Record<string, unknown>;
  time?: string;
  /** What it was for: "December rent". */
  description?: string;
  recipientName?: string;
  amountCents?: Cents;
  feeCents?: Cents;
  /** What the payment method was charged: the fee included, points, credit and Zelk Cash not. */
  chargedCents?: Cents;
  pointsEarned?: number;
  /** What the member can still do about it: take it back, or report that they didn't make it. Not always stated. */
  allowedActions?: PaymentAction[];
}

export type PaymentAction = 'CANCEL' | 'REPORT';

/** A payment as the app reads it. */
export interface PaymentHistoryItem extends PaymentRecord {
  /** The same amount in dollars, for rules that compare it with dollars. */
  amount?: Dollars;
}

/** A payment on its way that the home's ledger does not know of yet. */
export interface ProcessingPaymentRequest {
  id?: string;
  amountCents: Cents;
}

export interface PaymentHistoryAnswer {
  payments?: PaymentRecord[];
  processingPaymentRequests?: ProcessingPaymentRequest[];
}

export interface PaymentHistoryResponse {
  /** Newest first. */
  payments: PaymentHistoryItem[];
  processingPaymentRequests: ProcessingPaymentRequest[];
}
