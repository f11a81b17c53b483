import { formatNumber, toCurrency } from '@core/services/format/shared-formatters';
import { hasWords, wordsOf } from '@core/services/text/words';
import type { GiftCardCategory, GiftCardSectionRecord } from './content';
import { giftCardStrings } from './texts';
import type { GiftCardBrandItem, GiftCardBrandRecord, GiftCardCarouselItem, GiftCardRecord } from './types';

export const giftCardRedemptionType = {
  inStore: 'IN_STORE',
  online: 'ONLINE',
  app: 'APP',
  restaurant: 'RESTAURANT',
} as const;

export const GiftCardCurrency = { CREDITS: 'credits', MIXED: 'mixed', ZELK_POINTS: 'zelk-points' } as const;
export type GiftCardCurrency = (typeof GiftCardCurrency)[keyof typeof GiftCardCurrency];

export function getGiftCardCurrency(points: number, credit = 0): GiftCardCurrency {
  if (credit <= 0) return GiftCardCurrency.ZELK_POINTS;
  return points > 0 ? GiftCardCurrency.MIXED : GiftCardCurrency.CREDITS;
}

interface Limits {
  minDollars?: number;
  maxDollars?: number;
  incrementDollars?: number;
  fixedLoadAmountsDollars?: number[];
}

export interface DollarAmounts {
  minDollarAmount: number;
  maxDollarAmount: number;
  increment: number;
  fixedLoadAmounts: number[];
}

/** Cards are sold in whole dollars, also where a range begins with a cent. */
export const toWholeDollars = (lowest: number, highest: number) => [Math.ceil(lowest), Math.floor(highest)] as const;

/** A brand's limits in whole dollars. Fixed amounts are taken as sorted. */
export function getDollarAmounts({
  minDollars = 0,
  maxDollars = 0,
  incrementDollars = 0,
  fixedLoadAmountsDollars = [],
}: Limits): DollarAmounts {
  const fixedLoadAmounts = fixedLoadAmountsDollars.map(Math.round);
  return {
    minDollarAmount: fixedLoadAmounts[0] ?? Math.round(minDollars),
    maxDollarAmount: fixedLoadAmounts.at(-1) ?? Math.round(maxDollars),
    increment: Math.round(Math.max(incrementDollars, 1)),
    fixedLoadAmounts,
  };
}

export function isAmountSold(
  { minDollarAmount: min, maxDollarAmount: max, increment, fixedLoadAmounts }: DollarAmounts,
  amount: number,
): boolean {
  if (fixedLoadAmounts.length > 0) return fixedLoadAmounts.includes(amount);
  return amount >= min && amount <= max && (amount - min) % increment === 0;
}

/** The next amount that is sold above or below this one, which may be any number that the member typed. */
export function stepAmount(amounts: DollarAmounts, amount: number, direction: 1 | -1): number {
  const { minDollarAmount: min, maxDollarAmount: max, increment, fixedLoadAmounts } = amounts;
  if (fixedLoadAmounts.length > 0) {
    const next =
      direction === 1
        ? fixedLoadAmounts.find((fixed) => fixed > amount)
        : fixedLoadAmounts.findLast((fixed) => fixed < amount);
    return next ?? amount;
  }
  const steps = (amount - min) / increment;
  const next = min + increment * (direction === 1 ? Math.floor(steps) + 1 : Math.ceil(steps) - 1);
  const highest = min + increment * Math.floor((max - min) / increment);
  return Math.min(Math.max(next, min), highest);
}

interface RedemptionOption {
  value: number;
}

export const getEligibleSuggestions = ({
  options,
  minAmount,
  maxAmount,
}: {
  options: RedemptionOption[];
  minAmount: number;
  maxAmount: number;
}) => options.filter(({ value }) => value >= minAmount && value <= maxAmount);

export const getDefaultOption = ({ options }: { options: RedemptionOption[] }): RedemptionOption | undefined =>
  options[0];

/** "$20 credit", "5,000 pts" or "$20 credit + 5,000 pts". */
export function getRedeptionCost({ credits, points }: { credits: number; points: number }): string {
  const credit = `$${formatNumber(credits, Number.isInteger(credits) ? 0 : 2)} credit`;
  const pts = `${formatNumber(points)} pts`;
  if (credits > 0 && points === 0) return credit;
  if (points > 0 && credits === 0) return pts;
  return `${credit} + ${pts}`;
}

/** The home carousel's rule. The tabs of the card list sort by another one: see `groupByTab`. */
const isActive = ({ status, isSent }: GiftCardRecord) =>
  status !== 'SPENT' && status !== 'CLAIMED' && !(isSent && status === 'REVEALED');

const toCardItem = (card: GiftCardRecord) => ({ type: 'card' as const, ...card });

interface CarouselSource {
  giftCards: GiftCardRecord[];
  yourGiftCardCredit?: number;
}

export function getYourGiftCardsCarouselData({
  giftCards,
  yourGiftCardCredit,
}: CarouselSource): GiftCardCarouselItem[] {
  const cards = giftCards.filter(isActive).map(toCardItem);
  return yourGiftCardCredit ? [{ type: 'credit', value: yourGiftCardCredit, cardId: 'credit' }, ...cards] : cards;
}

export const getInactiveGiftCardsData = ({ giftCards }: Pick<CarouselSource, 'giftCards'>) => ({
  giftcards: giftCards.filter((card) => !isActive(card)).map(toCardItem),
  hasFoundActiveGiftCard: giftCards.some(isActive),
});

/** Whether a friend has opened a gift; undefined for a status that doesn't tell. */
export function isGiftOpened({ status }: Pick<GiftCardRecord, 'status'>): boolean | undefined {
  if (status === 'ACTIVE') return false;
  return ['REVEALED', 'CLAIMED', 'SPENT'].includes(status) || undefined;
}

export function groupByTab(cards: GiftCardRecord[]) {
  return {
    Active: cards.filter(({ isSent, status }) => !isSent && status !== 'SPENT'),
    Sent: cards.filter(({ isSent }) => isSent),
    Spent: cards.filter(({ isSent, status }) => !isSent && status === 'SPENT'),
  };
}

export function getRedeemedCardInfo({ card }: { card: GiftCardRecord }) {
  const { brandFaceplateUrl, brandName, cardId, brandId, isSent, valueDollars } = card;
  const giftCardText = `${toCurrency(valueDollars, { round: true })} ${giftCardStrings.GIFT_CARD_TRAILING}`;
  return { brandFaceplateUrl, brandName, giftCardText, cardId, brandId, isSent };
}

/** Symbology names of the barcode writer, by the type that a brand reports. */
const BCIDS = {
  code128: 'code128',
  code39: 'code39',
  code93: 'code93',
  ean13: 'ean13',
  ean8: 'ean8',
  upca: 'upca',
  upce: 'upce',
  upcean: 'ean13',
  qrcode: 'qrcode',
  qr: 'qrcode',
  pdf417: 'pdf417',
  datamatrix: 'datamatrix',
  interleaved2of5: 'interleaved2of5',
  itf: 'interleaved2of5',
  itf14: 'itf14',
  gs1128: 'gs1-128',
  gs1_128: 'gs1-128',
  aztec: 'azteccode',
  azteccode: 'azteccode',
} as const;
type Bcid = (typeof BCIDS)[keyof typeof BCIDS];

export function giftCardBarcodeTypeToBcid(type?: string | null): Bcid | undefined {
  if (!type) return undefined;
  const normalized = type.toLowerCase().replace(/[\s-]+/g, '');
  if (Object.hasOwn(BCIDS, normalized)) return BCIDS[normalized as keyof typeof BCIDS];
  return normalized.includes('qr') ? 'qrcode' : undefined;
}

/** A square or a stack of rows, which a scanner reads as an area. */
export const is2dBarcode = (bcid: Bcid) => ['qrcode', 'datamatrix', 'azteccode'].includes(bcid);

export const toBrandItem = (brand: GiftCardBrandRecord): GiftCardBrandItem => ({
  id: brand.id,
  name: brand.name,
  imageUrl: brand.faceplateUrl,
  minAmount: brand.variableRedeemMinDollars,
  maxAmount: brand.variableRedeemMaxDollars,
  description: brand.description,
  isSoldOut: brand.isSoldOut,
});

type FiledBrand = GiftCardBrandRecord & { categories: GiftCardCategory[] };

/** Adds the categories under which the content team lists each brand. */
export function addCategories(brands: GiftCardBrandRecord[], sections: GiftCardSectionRecord[] = []): FiledBrand[] {
  const isListed = (section: GiftCardSectionRecord, id: string) =>
    section.brands.some(({ identifier }) => identifier === id);
  return brands.map((brand) => ({
    ...brand,
    categories: sections.flatMap((section) => (isListed(section, brand.id) && section.category) || []),
  }));
}

/** By words of the brand's name, categories or description. */
export function searchBrands(brands: FiledBrand[], typed: string): FiledBrand[] {
  const wanted = wordsOf(typed);
  const byName = brands.filter(({ name, categories }) =>
    hasWords([name, ...categories.map((category) => category.name)].join(' '), wanted),
  );
  const byDescription = brands.filter(
    (brand) => !byName.includes(brand) && hasWords(`${brand.name} ${brand.description ?? ''}`, wanted),
  );
  return [...byName, ...byDescription];
}
