import type { Cents } from '@core/services/format/money';

/** One line of a purchase. */
export interface PharmacyItem {
  id: string;
  name: string;
  amountCents: Cents;
  /** A number as text: "1". */
  quantity: string;
  /** "bottle" */
  quantityUnit: string;
  imageUrl: string | null;
  /** Only on items that a health account pays for. */
  transferableAmountCents?: Cents;
}

/** A purchase at the partner pharmacy. */
export interface PharmacyTransaction {
  id: string;
  transactionTime: string;
  claimSubmittedTime?: string;
  transactionAmountCents: Cents;
  /** The part that a health account can pay. */
  hsaFsaTransferableAmountCents: Cents;
  /** Eligible and not claimed yet. */
  transferableItems: PharmacyItem[];
  /** Eligible and claimed. */
  transferredItems: PharmacyItem[];
  nonTransferableItems: PharmacyItem[];
  /** The wallet card that paid. */
  originalPaymentCardId: number;
  isPending: boolean;
  /** "Walgreens - 123 Main St" */
  location: string;
  /** Absent while there is no claim. The service may add states: see `describeClaimStatus`. */
  claimStatus?: string;
  /** The `requestId` of the claim, by which a lost response is found again. */
  claimRequestId?: string;
  /** What an instant claim costs. Without it, only a traditional claim is offered. */
  instantClaimFeeCents?: Cents;
}

export interface PharmacyTransactionList {
  metadata: {
    totalCount: number;
    pageNumber: number;
    currentCount: number;
    hasMoreItems: boolean;
    totalSubmittedAmountCents: Cents;
    totalReimbursedAmountCents: Cents;
  };
  pharmacyTransactions: PharmacyTransaction[];
}

export interface HsaFsaClaimRequest {
  pharmacyTransactionId: string;
  /** The health card of an instant claim, else the payment method that the member chose. */
  creditCardId: number;
  instant: boolean;
  /** Instant claims only: the card that gets the money back. */
  requestedRefundCardId?: number;
  /** Instant claims only. */
  selectedTransferableItemIds?: string[];
}

export type AutoClaimConsentType = 'traditional' | 'instant';

/** The member's consent to automatic claims. */
export interface AutoClaimConsent {
  /** Older overall flag; it mirrors the traditional consent. */
  autoClaimSubmissionConsentProvided?: boolean;
  traditionalAutoClaimConsent?: { consentProvided: boolean };
  instantAutoClaimConsent?: { consentProvided: boolean; hsaFsaCardId?: number };
}

export interface TpaSubType {
  /** "hsa" or "fsa". The service may add kinds. */
  insuranceType: string;
}

/** A benefits administrator that members can link. */
export interface TpaRecord {
  tpaId: string;
  name: string;
  logo?: string;
  subTypes: TpaSubType[];
  /** Keys of the details that find a member's plan there. */
  requiredFields?: string[];
}

/** The member's linked administrator account. */
export interface OnboardedTpaUser {
  tpaName: string;
  logo?: string;
  /** "hsa" or "fsa", in any letter case. */
  subType?: string;
  /** Receives traditional reimbursements. Show its last four digits only. */
  bankAccount?: string;
  /** YYYY-MM-DD */
  planStartDate?: string;
  /** Absent when the administrator doesn't share it. */
  balanceCents?: Cents;
}

/** What the service still needs from a member whose record is incomplete. */
export interface SilverMigration {
  status: string;
  missingFields: string[];
}

/** A store of the partner pharmacy. */
export interface PartnerPharmacy {
  id: string;
  name: string;
  address: string;
  latitude: number;
  longitude: number;
  distanceMiles?: number;
}

/** Eligible items of an earlier purchase, bought again for pickup. */
export interface PharmacyOrderRequest {
  /** The purchase that the items come from. */
  transactionId: string;
  itemIds: string[];
  creditCardId: number;
  /** As the member saw it. The service refuses the order if its prices add up to something else. */
  totalCents: Cents;
}

export interface PharmacyOrder {
  /** The `requestId` that it was sent with. */
  id: string;
  items: PharmacyItem[];
  totalCents: Cents;
  creditCardId: number;
  points: number;
  /** "Walgreens - 123 Main St" */
  location: string;
}

/** Lets the program learn of the member's prescriptions, so that they can earn points. */
export interface HipaaAuthorization {
  isAuthorized: boolean;
}

/** A store whose receipts the program can read once the member has linked their account there. */
export interface ReceiptMerchant {
  id: string;
  name: string;
  logoUrl?: string;
  status: 'linked' | 'failed' | 'unlinked';
  /** The member's account at the store. */
  accountId?: string;
}
