import type { VenmoRecipient } from '@core/features/bill-pay/types';
import type { WalletAccount } from '@core/features/wallet/types';
import type { Cents } from '@core/services/format/money';

/** The partners who let a member pay over time, in the order in which they are offered. */
export const BNPL_PROVIDERS = ['flex', 'livble', 'afterpay'] as const;
export type BnplProvider = (typeof BNPL_PROVIDERS)[number];

export const PARTNER_NAMES: Readonly<Record<BnplProvider, string>> = {
  flex: 'Flex',
  livble: 'Livble',
  afterpay: 'Afterpay',
};

/** What a flow adds to the form: the landlord that Venmo pays, the portal that rent is paid through. */
export interface PaymentMetadata {
  selectedRecipient?: VenmoRecipient;
  /** Entered or picked from the contacts, and not yet confirmed. */
  newRecipient?: Required<Omit<VenmoRecipient, 'id'>>;
  /** The loan with a lender outside the network. */
  loanId?: string;
  billPayAiConfig?: { portalUrl?: string; accessToken?: string };
  memo?: string;
}

export interface ZelkCashChoice {
  isEnabled: boolean;
  amount: Cents;
}

/** The payment that the member is putting together; all money in cents. Its points stand in the older form alone. */
export interface PaymentCheckoutState {
  /** An open checkout tells by it that the form has become another payment's. */
  paymentNumber: number;
  /** The latest number: a payment that comes back brings its own, and none is given twice. */
  lastPaymentNumber: number;
  /** Before points, rent credit and Zelk Cash. */
  amountInCents: Cents;
  /** What the member chose to pay, kept while a partner takes the whole balance instead. */
  ownAmountInCents: Cents;
  /** A method or a partner, never both. */
  paymentMethod?: WalletAccount;
  selectedBnplProvider?: BnplProvider;
  /** The credit could not be read, and the member pays without it. */
  isRentCreditLeftOut: boolean;
  /** Absent until the member turns it on or off themselves: it is on then. */
  zelkCash?: ZelkCashChoice;
  metadata: PaymentMetadata;
}
