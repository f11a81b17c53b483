import type { DollarAmount } from '@core/services/format/money';

/** What the service knows of the member's account at the gym partner. */
export type EquinoxLinkStatus =
  | 'NO_USER'
  | 'USER_UNLINKED'
  | 'ACCESS_DENIED'
  | 'MULTIPLE_MEMBER_EMAIL_MATCHED'
  | 'SINGLE_MEMBER_EMAIL_MATCHED'
  | 'PENDING'
  | 'USER_LINKED';

/** Selects what gym screens offer. */
export type EquinoxLinkStatusVariant = 'signup' | 'link' | 'pending' | 'linked';

/** Selects the copy of the entry screen; "deterministic" means that a partner account was found. */
export type EquinoxVariant = 'unauthenticated' | 'nonDeterministic' | 'deterministic';

export interface EquinoxMemberDetails {
  linkStatus?: EquinoxLinkStatus;
  /** Of the linked account. */
  email?: string;
  /** A credit that the member can claim once; 0 when there is none. */
  availableCredit?: DollarAmount;
  /** Toward the partner's raffle. */
  checkIns?: { count: number; goal: number };
  equinoxMembershipInfo?: {
    membershipStatus?: string;
    /** Of the home club. */
    facilityId?: string;
    facilityName?: string;
    planName?: string;
    membershipStartDate?: string;
    membershipEndDate?: string;
  };
}

export const EquinoxStep = {
  LANDING: 'LANDING',
  SELECT_LOCATION: 'SELECT_LOCATION',
  SELECT_MEMBERSHIP: 'SELECT_MEMBERSHIP',
  SELECT_BONUS: 'SELECT_BONUS',
  REVIEW_AND_SIGNUP: 'REVIEW_AND_SIGNUP',
  CHECKOUT_SUCCESS: 'CHECKOUT_SUCCESS',
} as const;
export type EquinoxStep = keyof typeof EquinoxStep;

/** The second brand has no bonus step. */
export const ZephyrStep = {
  LANDING: 'LANDING',
  SELECT_LOCATION: 'SELECT_LOCATION',
  SELECT_MEMBERSHIP: 'SELECT_MEMBERSHIP',
  REVIEW_AND_SIGNUP: 'REVIEW_AND_SIGNUP',
  CHECKOUT_SUCCESS: 'CHECKOUT_SUCCESS',
} as const;
export type ZephyrStep = keyof typeof ZephyrStep;

export interface PlanMonth {
  /** "January" to "December". */
  monthName: string;
  totalDues: DollarAmount;
}

export interface FirstPlanMonth extends PlanMonth {
  /** The full fee; `totalDues` is lower when the month is prorated. */
  monthlyFee?: DollarAmount;
}

export interface MembershipPlan {
  /** The name stands in for a missing id. */
  id?: string;
  name: string;
  planDescription: string;
  planProperties: {
    firstMonth: FirstPlanMonth;
    secondMonth?: PlanMonth;
    initiation: { totalDues: DollarAmount };
    /** The discount on the initiation fee. */
    promotionalSavings: DollarAmount;
    totalTaxes: DollarAmount;
    totalDueToday: DollarAmount;
  };
}

export interface SelectedMembership {
  id: string;
  name: string;
  description: string;
  pricePerMonth: DollarAmount;
  commitment: string;
}

export interface GymFacility {
  id: string;
  name: string;
  region: string;
  imageUrl: string;
}

export interface MembershipOrderSummary {
  facility: GymFacility;
  membership: SelectedMembership;
  initiationFee: DollarAmount;
  initiationFeeDiscount: DollarAmount;
  /** The first month's dues, which may be prorated. */
  monthlyRate: DollarAmount;
  taxes: DollarAmount;
  total: DollarAmount;
  billingDate: string;
}

export interface OrderDetailRow {
  label: string;
  sublabel?: string;
  amount: string;
  /** The amount before a discount. */
  originalAmount?: string;
}

export interface PaymentMethodPayload {
  paymentType: 'CREDIT_CARD' | 'BANK_ACCOUNT';
  paymentMethodId: string;
  /** The card's vault id; like the brand, empty for a bank account. */
  uuid: string;
  paymentMethodBrand: string;
}

/** The partner's codes. "1000Points" stands for the bonus of 10,000 points. */
export type BenefitSelection = '1000Points' | 'Spa' | 'PT';

export interface EquinoxSignupPayload {
  facilityId: string;
  planId: string;
  startDate: string;
  complimentaryBenefitSelection: BenefitSelection;
  paymentMethod: PaymentMethodPayload;
  /** Empty when unknown, as is the date of birth. */
  phoneNumber: string;
  dateOfBirth: string;
  address: { street: string; lineTwo?: string; city: string; state: string; zip: string; country: 'US' };
}

/** An entry of `equinox.benefits` in the content service. */
export interface CmsGymBenefit {
  description?: string | null;
  icon?: { derizName?: string | null } | null;
}

export interface SignUpBenefit {
  iconToken: string;
  description: string;
}
