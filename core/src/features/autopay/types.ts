import type { PropertyParameters } from '@core/features/residence/types';
import type { PayWithPointsStrategy } from '@core/features/virtual-account/requests';

export const AutopaymentMethod = {
  BankAccount: 'BANK_ACCOUNT',
  ZelkCard: 'ZELK_CREDIT_CARD',
  Default: 'DEFAULT_LEGACY',
  ThirdPartyCard: 'THIRD_PARTY_CARD',
  Cardless: 'CARDLESS_CARD',
} as const;
export type AutopaymentMethod = (typeof AutopaymentMethod)[keyof typeof AutopaymentMethod];

export type CorvantaMethodType = 'ACH' | 'CARD' | 'ZELK_CARD';

export const AutoPayPaymentType = { FULL: 'FULL', FIXED: 'FIXED', PERCENTAGE: 'PERCENTAGE' } as const;
export type AutoPayPaymentType = keyof typeof AutoPayPaymentType;

/** "PENDING": saved, but it won't run until the household's shares reach 100%. */
export type AutopayStatus = 'ACTIVE' | 'PENDING' | 'INACTIVE' | (string & {});

/** The latest run, if it couldn't be paid. */
export interface AutopayFailure {
  /** YYYY-MM-DD */
  date: string;
  /** Written for the member. */
  reason: string;
}

export interface AutopayProperty {
  id: string;
  name?: string;
}

export interface PaymentIds {
  bankAccountId?: string;
  thirdPartyCreditCardId?: string;
  zelkCardId?: string;
}

export interface AutopayRequest extends PaymentIds {
  /** A record adapted from the Corvanta service keeps that service's method type. */
  autopaymentMethod?: AutopaymentMethod | CorvantaMethodType;
  paymentDayOfMonth?: number;
  payInFull?: boolean;
  /** In dollars. */
  amount?: number;
  percentageOfBalance?: number;
  zelkProtectOn?: boolean;
  useZelkCash?: boolean;
  payWithPointsStrategy?: PayWithPointsStrategy;
  pointAmount?: number;
  /** How its checks are mailed, where it differs from the landlord's. */
  checkMailType?: string;
}

/** The member's rent autopay, whichever service stores it. */
export interface AutopayConfig extends AutopayRequest {
  /** Absent when none was ever set up. */
  id?: string;
  userId?: string;
  status: AutopayStatus;
  payRemainderEnabledOnLease?: boolean;
  percentageAllocatedForLease?: number;
  unitUuid?: string;
  /** YYYY-MM-DD */
  nextProcessingDate?: string;
  isAutopayTriggeredToday?: boolean;
  lastFailure?: AutopayFailure;
  /** YYYY-MM-DD. A month that autopay has paid isn't paid again, whatever day is chosen. */
  lastPaymentDate?: string;
  /** In the list of all the member's autopays. */
  property?: AutopayProperty;
  corvantaAutopayConfig?: CorvantaAutopayConfig;
}

/** One household member's autopay on a lease. */
export interface CorvantaAutopayConfig {
  id: string;
  zelkMemberId: string;
  autopayMethodType: CorvantaMethodType;
  paymentDayOfMonth: number | null;
  /** Reliable in save results only. */
  payInFull: boolean | null;
  amount: number | null;
  /** 100 means the full balance. */
  percentageOfBalance: number | null;
  bankAccountId: string | null;
  thirdPartyCreditCardId: string | null;
  status: AutopayStatus | null;
  /** Of the household as a whole. */
  autopayGroupStatus?: AutopayStatus | null;
  unitUuid: string | null;
  useZelkCash: boolean;
  resident?: { firstName?: string | null; lastName?: string | null } | null;
  lastFailure?: AutopayFailure | null;
  lastPaymentDate?: string | null;
}

export interface CorvantaAutopayRequest {
  leaseId: string;
  autopayMethodType?: CorvantaMethodType;
  paymentDayOfMonth: number;
  payInFull?: boolean;
  amount?: number;
  percentageOfBalance?: number;
  bankAccountId?: string;
  thirdPartyCreditCardId?: string;
  useZelkCash?: boolean;
  residentId?: string;
}

export interface AutopayFormValues extends PaymentIds {
  paymentType?: AutoPayPaymentType;
  percentagePaymentAmount?: number;
  /** In dollars. */
  fixedPaymentAmount?: number;
  paymentDayOfMonth: number;
  autopaymentMethod?: AutopaymentMethod;
  /** The wallet id of the chosen method. */
  paymentMethodId?: string;
  zelkProtectOn: boolean;
  zelkCashEnabled: boolean;
  payWithPointsStrategy: PayWithPointsStrategy;
  pointAmount?: number;
}

/** Both ends are included. */
export interface DayRange {
  startDayOfMonth: number;
  endDayOfMonth: number;
}

export interface PropertySettings {
  unitUuid?: string;
  parameters?: PropertyParameters & { AUTOPAY_REQUIRE_PAYMENT_ON_DUE_DATE?: { dayRanges?: DayRange[] } };
  inNetwork?: boolean;
  /** "PHYSICAL_CHECK" when the landlord is paid by mail. */
  propertyManagerPaymentMethod?: string;
}

export interface PublicCampaign {
  id: string;
  type: string;
  title: string;
  description: string;
  points: number;
}

export interface CampaignEvent {
  id: string;
  campaignId: string;
  points: number;
}

export interface AutopayEligibility {
  isEligible: boolean;
  campaignId?: string;
  offerEventId?: string;
  /** For each month paid by autopay. */
  points?: number;
}
