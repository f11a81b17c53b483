import type { CardMoney } from '@core/features/zelk-card/types';
import type { BalanceTransferRail, BalanceTransferStatus } from '@core/features/zelk-card/vocabulary';
import type { TermsSheetContent } from './terms/content';

/** Rates are percent, or a fraction when below 1. */
export interface BalanceTransferOffer {
  /** A `BalanceTransferPlan`, or one that this version doesn't know. */
  plan?: string;
  aprPct?: number;
  feePct?: number;
  durationMonths?: number;
  goToAprPct?: number;
  createdAt?: string;
  expiresAt?: string;
}

export interface BalanceTransferSummary {
  eligible?: boolean;
  offers?: BalanceTransferOffer[];
  goToAprPct?: number;
  goToAprMargin?: number;
  transferHistoryAvailable?: boolean;
  minAmount?: CardMoney;
  /** Leaves room for the fee. */
  maxAmount?: CardMoney;
}

export interface BalanceTransferPreview {
  feePct?: number;
  planDetails?: { feePct?: number; promoAprPct?: number; promoDurationMonths?: number };
  goToAprPct?: number;
  goToAprMargin?: number;
}

export interface BalanceTransfer {
  balanceTransferId?: string;
  idempotencyKey?: string;
  status?: BalanceTransferStatus;
  rail?: BalanceTransferRail;
  payeeCardNetwork?: string;
  creditorInstitutionName?: string;
  payeeLast4?: string;
  amount?: CardMoney;
  createdAt?: string;
}

export interface BalanceTransferHistory {
  transfers?: BalanceTransfer[];
}

export interface CreditorInstitution {
  /** Stands for the institution together with the card that was looked up. */
  institutionId: string;
  name: string;
  address?: string;
  isSupported?: boolean;
}

/** An offer's record in the content service. Its texts hold the placeholders of `TermsSheetValues`. */
export interface OfferContent {
  intro?: {
    title?: string;
    description?: string;
    benefits?: { icon: string; title: string; text?: string }[];
    footnote?: string;
  };
  whatHappensNext?: { lines?: string[]; agreementLabel?: string; ctaLabel?: string };
  terms?: TermsSheetContent;
}
