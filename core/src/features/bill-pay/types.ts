import type { AutopayFailure } from '@core/features/autopay/types';
import type { Cents } from '@core/services/format/money';

/** A way to pay for a home outside the network: mailed check, virtual account, Venmo, the portal, or a lender. */
export type PaymentHome = 'CHECK' | 'VACCOUNT' | 'VENMO' | 'AI' | 'RPPS';

export interface CheckoutSettings {
  unitType: 'RENT' | 'MORTGAGE';
  /** In the order in which they were set up. */
  paymentMethods: PaymentHome[];
}

/** A mortgage with a lender outside the network, which the member has verified. */
export interface MortgageLoan {
  id: string;
  billerName: string;
  loanNumberLastFour?: string;
  /** The monthly payment, where it is known. */
  suggestedPaymentCents?: Cents;
}

/** A lender in the bill payment network's directory. */
export interface Biller {
  id: string;
  name: string;
  location?: string;
  /** Digits in its loan numbers, where they are known. */
  loanNumberLength?: number;
}

/** A loan's monthly autopay. */
export interface LenderAutopayConfig {
  id: string;
  loanId: string;
  amountCents?: Cents;
  /** The Zelk Card's uuid. */
  paymentMethodId?: string;
  scheduleDay?: number;
  useZelkCash?: boolean;
  /** YYYY-MM-DD */
  nextPaymentDate?: string;
  lastFailure?: AutopayFailure;
}

export interface LenderAutopay {
  /** Absent while autopay is off. */
  config?: LenderAutopayConfig;
  /** YYYY-MM-DD. Also of an autopay that was turned off since: a month that it paid isn't paid again. */
  lastPaymentDate?: string;
}

/** Somebody the member has saved to pay through Venmo. */
export type VenmoRecipient = {
  id: string;
  recipientName?: string;
  /** "phone", "email" or "handle". */
  recipientType: string;
  recipientValue: string;
};
