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
  loanNumberLastFour: string;
  /** The monthly payment, where it is known. */
  suggestedPaymentCents?: Cents;
}
