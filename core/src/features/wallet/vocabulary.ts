/** Texts that the service sends for the kinds of a wallet, and the lists that go with them. */

export const WalletCardProductEnum = {
  ZELK_MC_DUDEROVERA: 'ZELK_MC_DUDEROVERA',
  ZELK_MC_CARDLESS_SAPREL: 'ZELK_MC_CARDLESS_SAPREL',
  ZELK_MC_CARDLESS_TOLVO: 'ZELK_MC_CARDLESS_TOLVO',
  ZELK_MC_CARDLESS_ELBRIN: 'ZELK_MC_CARDLESS_ELBRIN',
  ALASKA_VISA_SIGNATURE: 'ALASKA_VISA_SIGNATURE',
  UNITED_CARD: 'UNITED_CARD',
  UNITED_CARD_UNVERIFIED: 'UNITED_CARD_UNVERIFIED',
  AIR_FRANCE_KLM_CARD: 'AIR_FRANCE_KLM_CARD',
  QATAR_AIRWAYS_CARD: 'QATAR_AIRWAYS_CARD',
  HSA_FSA_CARD: 'HSA_FSA_CARD',
  THIRD_PARTY_CARD: 'THIRD_PARTY_CARD',
  ADD_CARD: 'ADD_CARD',
  UPSELL: 'UPSELL',
  ZELK_CASH: 'ZELK_CASH',
  PROMO: 'PROMO',
} as const;
export type WalletCardProduct = (typeof WalletCardProductEnum)[keyof typeof WalletCardProductEnum];

export const BANK_ACCOUNT_SOURCES = { PLAID: 'PLAID', MANUAL: 'MANUALLY_LINKED' } as const;

export const CardBrands = {
  AMEX: 'AMEX',
  BANK: 'BANK',
  ZELK: 'ZELK',
  DINERS: 'DINERS',
  DISCOVER: 'DISCOVER',
  MASTERCARD: 'MASTERCARD',
  UNKNOWN: 'UNKNOWN',
  VISA: 'VISA',
} as const;
export type CardBrand = (typeof CardBrands)[keyof typeof CardBrands];

export const getCardBrand = (text?: string): CardBrand =>
  text && Object.hasOwn(CardBrands, text) ? CardBrands[text as CardBrand] : CardBrands.UNKNOWN;

export const CardTypes = { DUDER_OVERA: 'DUDER_OVERA', CARDLESS: 'CARDLESS' } as const;

export const CardTypeForRewards = {
  THIRD_PARTY_CREDIT_CARD: '3pc',
  DEBIT: 'debit',
  ACH: 'ach',
  ZELK_CARD: 'zelk_card',
  UNITED: 'united',
  UNITED_UNVERIFIED: 'united_unverified',
  ATMOS: 'atmos',
  ZELK_CARD_1: 'zelk_card_1',
  ZELK_CARD_FLEXIBLE: 'zelk_card_flexible',
  ZELK_CARD_HOUSING_ONLY: 'zelk_card_housing_only',
} as const;

/** What a property's ledger or a payment flow accepts; a list of these is called a scope. */
export const AcceptedPaymentMethod = {
  CASH: 'CASH',
  CHECK: 'CHECK',
  POINTS: 'POINTS',
  ZELK_PROTECT_ON: 'ZELK_PROTECT_ON',
  ZELK_PROTECT_OFF: 'ZELK_PROTECT_OFF',
  ACH: 'ACH',
  THIRD_PARTY_DEBIT_CARD: 'THIRD_PARTY_DEBIT_CARD',
  THIRD_PARTY_CREDIT_CARD: 'THIRD_PARTY_CREDIT_CARD',
  VENMO: 'VENMO',
} as const;
export type AcceptedPaymentMethod = (typeof AcceptedPaymentMethod)[keyof typeof AcceptedPaymentMethod];

export const acceptsZelkCard = (scopes: readonly AcceptedPaymentMethod[]) =>
  scopes.includes('ZELK_PROTECT_ON') || scopes.includes('ZELK_PROTECT_OFF');

/** Who the member is on a card: its owner, or somebody the owner has added, grown up or under 18. */
export const CardholderRole = { OWNER: 'OWNER', PARTNER: 'PARTNER', CHILD: 'CHILD' } as const;

export const CardIssuerEnum = { ZELK_CARDLESS: 'zelk_cardless' } as const;

/** Where the card-switching kit was opened from. */
export const ListSourceEnum = {
  AMAZON_CONTENT_CARD: 'AMAZON_CONTENT_CARD',
  WALLET_TAB: 'WALLET_TAB',
  WALLET_TAB_INSTANT_ACCESS: 'WALLET_TAB_INSTANT_ACCESS',
  WALLET_TAB_INSTANT_ACCESS_WEB: 'WALLET_TAB_INSTANT_ACCESS_WEB',
  WALLET_TAB_WEB: 'WALLET_TAB_WEB',
  YOUR_BENEFITS_TAB_WEB: 'YOUR_BENEFITS_TAB_WEB',
  ONBOARDING_WEB: 'ONBOARDING_WEB',
  ONBOARDING_WEB_INSTANT_ACCESS: 'ONBOARDING_WEB_INSTANT_ACCESS',
  ONBOARDING: 'ONBOARDING',
  ONBOARDING_INSTANT_ACCESS: 'ONBOARDING_INSTANT_ACCESS',
} as const;
export type ListSource = (typeof ListSourceEnum)[keyof typeof ListSourceEnum];

export const MerchantStatusEnum = {
  UNLINKED: 'unlinked',
  LINKED: 'linked',
  PENDING: 'pending',
  FAILED: 'failed',
} as const;

/** What stands among the wallet's cards and is none. */
export const CustomContentType = {
  UPSELL: 'UPSELL',
  ADD_CARD: 'ADD_CARD',
  ERROR: 'ERROR',
  ADD_HSA_FSA_CARD: 'ADD_HSA_FSA_CARD',
  ZELK_CASH: 'ZELK_CASH',
  EQUINOX: 'EQUINOX',
} as const;
