import type { Cents } from '@core/services/format/money';

/** A partner credit that Zelk Cash buys. */
export interface ZelkCashBenefit {
  /** The service's item id, such as "WALGREENS". */
  backendItemId: string;
  title?: string;
  subtitle?: string;
  description?: string;
  icon?: { derizName?: string };
  /** "lyft", "walgreens", "equinox" or another partner. */
  partnerId?: string;
  partnerName: string;
  partnerIconUrl?: string;
  costCents: Cents;
  /** What the partner credits for it. */
  creditCents: Cents;
  /** "AVAILABLE", or "REDEEMED" until it can be bought again. */
  status: string;
  /** Read both through `isBenefitEligible`. */
  eligibility?: { eligible?: boolean; reason?: string };
  eligible?: boolean;
  terms?: string;
}

export interface ZelkCashRedemption {
  id?: string;
  /** "COMPLETED" or "FAILED". */
  status?: string;
  /** Only for a benefit that is delivered as a promo code. */
  promoCode?: PromoCode;
}

export interface PromoCode {
  code: string;
  expiresAt?: string;
}

export const GrubHubPromoCodePaymentSource = { ZELK_CASH: 'ZELK_CASH' } as const;

/** The benefits with a request or a sheet of their own. */
export const BenefitItemId = { GRUBHUB: 'GRUB_HUB', WALGREENS: 'WALGREENS', EQUINOX: 'EQUINOX' } as const;
