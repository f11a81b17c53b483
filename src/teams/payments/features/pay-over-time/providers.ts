import { outward } from '@core/features/legal-documents/outward-hosts';
import { type BnplProvider, PARTNER_NAMES } from '@core/features/payment-checkout/types';
import { formatCurrencyDollarsOnly } from '@core/services/format/money';

export const FLEX_PROVIDER = 'flex';
export const AFTERPAY_PROVIDER = 'afterpay';
export const BNPL_PROVIDER_DISPLAY_ORDER: readonly BnplProvider[] = [FLEX_PROVIDER, 'livble', AFTERPAY_PROVIDER];

/** Flex accounts are managed in Flex's own app, so both lead to its download page. */
export const FLEX_APP_URL = outward.flexApp;
export const FLEX_MANAGE_URL = FLEX_APP_URL;

const config = (provider: BnplProvider, description: string, poweredByLabel: string) => ({
  label: 'Pay over time',
  description,
  poweredByLabel,
  isNew: true,
  accessibilityLabel: `Pay over time with ${PARTNER_NAMES[provider]}`,
});

export const BNPL_PROVIDER_CONFIG = {
  flex: config('flex', 'Split your rent into 2 payments', 'flex'),
  livble: config('livble', 'Split into 2, 3, or 4 payments', 'Livble'),
  afterpay: config('afterpay', 'Pay half now, the rest later', 'Afterpay'),
};

export const getBnplProviderConfig = (provider: string) =>
  Object.hasOwn(BNPL_PROVIDER_CONFIG, provider) ? BNPL_PROVIDER_CONFIG[provider as BnplProvider] : undefined;

/** All amounts here are in dollars. */
export function getAfterpayTitle(rentAmount: number): string {
  const half = Math.floor(rentAmount / 2);
  if (half <= 0) return BNPL_PROVIDER_CONFIG.afterpay.description;
  return `Pay ${formatCurrencyDollarsOnly.format(half)} now*, the rest later`;
}

function livbleFeeCap(day: number): number {
  if (day === 1) return 30;
  return day <= 3 ? 35 : 40;
}

export const getLivbleEstimatedFee = (amount: number, date = new Date()) =>
  amount <= 0 ? 0 : Math.min(Math.ceil(amount / 10), livbleFeeCap(date.getDate()));

export const getLivbleMinPayment = (amount: number, date = new Date()) =>
  Math.ceil(amount / 4 + getLivbleEstimatedFee(amount, date));

const livbleToday = (amount: number, date: Date) =>
  `Pay as low as ${formatCurrencyDollarsOnly.format(getLivbleMinPayment(amount, date))} today`;

/** The offer in one line. The review leaves out Livble's "the rest later". */
export function getOfferTitle(
  provider: BnplProvider,
  amount: number,
  place: 'selector' | 'review',
  today: Date,
): string {
  if (provider === AFTERPAY_PROVIDER) return getAfterpayTitle(amount);
  if (provider === FLEX_PROVIDER || amount <= 0) return BNPL_PROVIDER_CONFIG[provider].description;
  const offer = livbleToday(amount, today);
  return place === 'review' ? offer : `${offer}, the rest later*`;
}

/** Undefined when the balance is too small to split. */
export function getLivbleBannerText(balanceDue: number, isOverpaymentAllowed: boolean, today: Date) {
  if (balanceDue <= 0 || (balanceDue < 100 && !isOverpaymentAllowed)) return undefined;
  if (getLivbleMinPayment(balanceDue, today) >= balanceDue) return 'Split your rent into 2, 3, or 4 payments';
  return `${livbleToday(balanceDue, today)}*, the rest later`;
}
