import type { FeeScheduleItem } from '@core/features/payment-fees/types';
import type { WalletMethodType } from '@core/features/wallet/item-tests';
import type { PaymentStatusBadge } from '@core/features/wallet/payment-labels';

/** Dollars with cents. */
export interface Amount {
  amount: number;
}

export interface MortgageLoanFee {
  /** "BALANCE" for a fee carried on the loan, "PAYMENT_PROCESSING" for the cost of a payment method. */
  type: string;
  description?: string;
  code?: string;
  reason?: string;
  payee?: string;
  charge?: Amount;
}

/** The loan's next monthly payment. Dates are Eastern calendar days. */
export interface MortgageLoanBalance {
  id: string;
  dueDate?: string;
  /** The first day on which the payment is late. */
  lateDate?: string;
  lateFee?: Amount;
  /** Principal, interest and escrow less any buydown. The loan's `fees` come on top. */
  total: Amount;
  principal?: Amount;
  interest?: Amount;
  escrow?: Amount;
  buydownSubsidyAmount?: Amount;
  fees?: MortgageLoanFee[];
}

export interface LoanOriginator {
  name: string;
  officerName?: string;
  nmlsId?: string;
  phone?: string;
  email?: string;
  address?: string;
  logoUrl?: string;
}

export interface MortgageLoanDetails {
  /** "GOOD_STANDING", "DELINQUENT", "INACTIVE", "PAID_IN_FULL", "OUTBOUND_TRANSFER"; the service may add others. */
  status: string;
  interestRate?: number;
  loanNumber?: string;
  borrowerName?: string;
  originalAmount?: Amount;
  principalBalance?: Amount;
  escrowBalance?: Amount;
  originationDate?: string;
  maturityDate?: string;
  originator?: LoanOriginator;
  /** Set while the servicer has trouble that the member should know about. */
  outageMessage?: string;
}

export interface PaymentRule {
  allowed: boolean;
  rejectionReason?: string;
}

export interface FeePaymentRule extends PaymentRule {
  /** By fee key. */
  restrictions?: Record<string, PaymentRule>;
}

/** What the servicer allows on one date. */
export interface MortgageDateRestriction {
  contractualPayment?: {
    payment?: PaymentRule;
    additionalPrincipal?: PaymentRule;
    additionalEscrow?: PaymentRule;
    feePayment?: FeePaymentRule;
    fees?: PaymentRule;
  };
  additionalPrincipalPayment?: PaymentRule;
  additionalEscrowPayment?: PaymentRule;
  feePayment?: FeePaymentRule;
  feeRestrictions?: PaymentRule;
  paymentMethods?: string[];
}

/** By "YYYY-MM-DD". A day that isn't listed has no restriction. */
export type RestrictionsByDate = Record<string, MortgageDateRestriction>;

export interface MortgagePaymentRestrictions {
  restrictions?: RestrictionsByDate;
}

export interface MortgageFeeSchedule {
  feeSchedule?: FeeScheduleItem[];
  walletFeeSchedule?: WalletFeeRule[];
}

export type WalletFeeRule = Pick<FeeScheduleItem, 'feeValue'> & Partial<FeeScheduleItem>;

export interface PaymentBreakdown {
  principal?: number;
  interest?: number;
  escrow?: number;
  buydownSubsidyAmount?: number;
  additionalPrincipal?: number;
  additionalEscrow?: number;
}

/** A payment as the service sends it. */
export interface MortgagePaymentResponse {
  id: string;
  /** A key of `PaymentStatusMap`. */
  status: string;
  statusMessage?: string;
  /** A key of `PaymentMethodMap`. */
  method: string;
  paymentSource: string;
  paymentDate: string;
  /** Of the monthly payment that it makes; absent for an additional payment. */
  dueDate?: string;
  paymentMode: string;
  isZelk: boolean;
  paymentAccountId?: string;
  lastFour?: string;
  /** Everything that goes to the loan, plus the processing fee, less what points cover. */
  total: Amount;
  breakdown: PaymentBreakdown;
  fees: MortgageLoanFee[];
  pointsUsed?: number;
  pointsUsedCashValue?: number;
  useZelkCash?: boolean;
  /** The part of `total` that Zelk Cash covered. Known once the payment has started. */
  zelkCashUsed?: number;
  /** Known once the payment has started. */
  pointsEarned?: number;
}

export interface MortgagePaymentRecord extends MortgagePaymentResponse {
  paymentStatus: { value: string; badge: PaymentStatusBadge };
  paymentMethod: { value?: string };
}

export interface MortgagePaymentForm {
  paymentAccountId: string;
  amountDueId: string;
  date?: string;
  additionalPrincipal?: number;
  additionalEscrow?: number;
  amount?: number;
  paymentMethodType?: WalletMethodType;
  paymentMethodId?: string;
  creditCardId?: string;
  accountId?: string;
  estimatedPoints?: number;
  hideRewardsSection?: boolean;
  isAdditionalPayment?: boolean;
  zelkCashEnabled?: boolean;
}

export interface Money extends Amount {
  currencyCode: 'USD';
}

export interface MortgagePaymentBody {
  paymentDate: string;
  paymentAccountId: string;
  amountDueId: string;
  paymentMode: string;
  additionalPrincipal?: Money;
  additionalEscrow?: Money;
  fees?: MortgageLoanFee[];
  points?: number;
  pointsCashValue?: number;
  useZelkCash?: boolean;
  /** The total that the member saw. The service refuses a payment that would cost anything else. */
  expectedTotal: number;
}

export interface MortgagePaymentSubmission extends MortgagePaymentBody {
  loanId: string;
  paymentMethodType: 'Credit card' | 'Bank account';
  paymentMethodLastFour: string;
  isEditMode: boolean;
  editPaymentId?: string;
  loanBalance: MortgageLoanBalance;
  showOnlyAdditional: boolean;
  borrowerName: string;
  lenderName: string;
}

export interface MortgagePaymentConfirmation {
  payment: MortgagePaymentRecord;
  borrowerName: string;
}

export interface RecurringPayment {
  additionalPrincipalPayment?: { totalAmount: number };
  escrowPayment: { totalAmount: number };
}

export interface UpdateAutopayBody {
  recurringPayment: RecurringPayment;
  paymentAccountId: string | number;
  paymentDate: string;
  useZelkCash?: boolean;
}

export interface CreateAutopayBody extends UpdateAutopayBody {
  frequency: 'FIXED_DAY_EVERY_N_MONTHS';
  recurrenceSchedule: { everyNth: 1 };
  recurringPaymentType: 'CONTRACTUAL';
  durationType: 'UNTIL_CANCELED';
  isExternalTransfer?: true;
}

/** An account as the servicer describes it. */
export interface ServicerPaymentAccount {
  /** "PAYMENT_CARD", or a bank account. */
  type: string;
  accountInformation?: { accountType?: string; last4?: string };
}

export interface MortgageAutopayConfig {
  id: string;
  /** The idempotency key of the request that last saved it. */
  requestId?: string;
  paymentAccountId: string;
  firstPaymentDate: string;
  nextPaymentDate?: string;
  additionalPrincipal: number;
  useZelkCash: boolean;
  paymentAccount?: ServicerPaymentAccount;
}

/** An autopay that the member set up with the servicer, outside the app. */
export interface ExternalAutopayConfig {
  recurrence: string;
  amount?: Amount;
  nextPaymentDate?: string;
  paymentAccount?: ServicerPaymentAccount;
}

export interface MortgageAutopay {
  isAllowed: boolean;
  autopaymentConfig?: MortgageAutopayConfig;
  externalAutopaymentConfig?: ExternalAutopayConfig;
}

/** A loan whose borrower has the member's contact details. */
export interface MortgageLoanMatch {
  id: string;
  lenderName: string;
  loanNumberLastFour?: string;
  propertyAddress?: { line1: string; line2?: string; city: string; state: string; zipCode: string };
}

export interface ContactMatch {
  matches: MortgageLoanMatch[];
}

export interface InvitePreview {
  firstName?: string;
  address?: string;
}

export interface OAuthToken {
  access_token: string;
  token_type: string;
  expires_in?: number;
  curity_id?: string;
  /** A "mortgage-oon-units" message, when connecting the loan left duplicate homes. */
  duplicatesMessage?: string;
}
