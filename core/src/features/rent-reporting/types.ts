/** A lease as the member confirms it. Dates are "YYYY-MM-DD". */
export interface RentReportingForm {
  streetAddress: string;
  streetAddress2?: string;
  city: string;
  state: string;
  zipCode: string;
  leaseStartDate: string;
  /** Absent for a lease without an end date. */
  leaseEndDate?: string;
  /** In dollars. */
  monthlyRent: number;
  /** Day of the month. */
  dueDate: number;
  concessionFlag?: boolean;
  enrollInPastPaymentHistory?: boolean;
}

export interface RentPeriod {
  dueOn: string;
  /** In dollars. */
  amount: number;
}

/** One enrollment of one lease. */
export interface RentReportingRecord extends RentReportingForm {
  id: string;
  /** Absent counts as "INN". */
  network?: 'INN' | 'OON';
  enrollmentStatus?: 'ACTIVE' | 'PAYMENT_VERIFICATION_REQUIRED' | 'COMPLETED' | (string & {});
  hasReportedPayments?: boolean;
  firstPaymentDate?: string;
  /** Where the reporting period begins. Nothing before it can be changed. */
  maxEditableDate?: string;
}

export interface RentReporting {
  isEnrolled: boolean;
  records: RentReportingRecord[];
}

export type PeriodStatus = 'REPORTED' | 'SCHEDULED' | 'PAYMENT_VERIFICATION_REQUIRED' | 'PAYMENT_VERIFICATION_PENDING';

export interface HistoryEntry extends RentPeriod {
  status: PeriodStatus;
}

export type PaymentAmendmentAction =
  | 'FREE_MONTH_OF_RENT'
  | 'LONG_TERM_CONCESSION'
  | 'SHORT_TERM_CONCESSION'
  | 'DISCOUNTED_MONTH_OF_RENT'
  | 'PAID_DIRECT_TO_LANDLORD'
  | 'ZELK_PROTECT_FORGIVENESS'
  | 'LAST_MONTH_RENT_ALREADY_PAID'
  | 'PLAID_PAYMENT_VERIFICATION'
  | 'EARLY_LEASE_COMPLETION';

export interface BankTransaction {
  id: string;
  description: string;
  date: string;
  /** In dollars; positive for money that left the account. */
  amount: number;
  isRent?: boolean;
}

export type StepAction = { label: string } & (
  | { kind: 'next'; stepId: string }
  /** Sends the amendment, then shows the step. */
  | { kind: 'amend'; amendment: PaymentAmendmentAction; stepId: string }
  | { kind: 'back' | 'close' | 'concierge' }
);

export interface StepOption {
  label: string;
  note?: string;
  stepId: string;
}

export interface MessageStep {
  type: 'info' | 'confirmation' | 'error';
  title: string;
  /** Markdown in an information step. */
  content: string;
  actions: StepAction[];
}

export interface SelectionStep {
  type: 'single_option_selection';
  title: string;
  content?: string;
  options: StepOption[];
}

export type StepDefinition = MessageStep | SelectionStep | { type: 'client_only'; component: string };

export interface VerificationFlow {
  steps: Partial<Record<string, StepDefinition>>;
}
