/*
 * Holds the names, codes, colours and art of the card editions. Most lookups first reduce their id
 * to an edition with `toCardProduct`, so a wallet code or content id works as well as the edition
 * itself. An unknown id has no gradient, gets a general display name, and is shown with the TOLVO
 * art.
 */
import { originOf } from '@core/services/config/origins';
import type { CardDesign, CardProduct } from './vocabulary';

/**
 * `satisfies` makes the compiler demand an entry for every `CardProduct`, while `as const` keeps
 * the literal types. `toCardProduct` searches these entries, so their codes and content ids must
 * stay distinct.
 */
export const CARD_PRODUCTS = {
  SAPREL: {
    walletCode: 'ZELK_MC_CARDLESS_SAPREL',
    displayName: 'Zelk Blue Card',
    contentId: 'cpt_zelk_saprel_mastercard_credit_card',
  },
  TOLVO: {
    walletCode: 'ZELK_MC_CARDLESS_TOLVO',
    displayName: 'Zelk Vantor Card',
    contentId: 'cpt_zelk_tolvo_mastercard_credit_card',
  },
  ELBRIN: {
    walletCode: 'ZELK_MC_CARDLESS_ELBRIN',
    displayName: 'Zelk Morvane Card',
    contentId: 'cpt_zelk_elbrin_mastercard_credit_card',
  },
} as const satisfies Record<CardProduct, object>;

export const CARD_PRODUCT_TO_NAME_MAP = { SAPREL: 'blue', TOLVO: 'vantor', ELBRIN: 'morvane' } as const;
/**
 * The keys are upper case but the names in `CARD_PRODUCT_TO_NAME_MAP` are lower case, so "vantor"
 * must become "VANTOR" before it finds TOLVO.
 */
export const NAME_TO_CARD_PRODUCT_MAP = { BLUE: 'SAPREL', VANTOR: 'TOLVO', MORVANE: 'ELBRIN' } as const;

/** The edition that a `CardProduct`, a wallet product code or a content id stands for. */
export const toCardProduct = (id: string | undefined): CardProduct | undefined =>
  (Object.keys(CARD_PRODUCTS) as CardProduct[]).find(
    (product) => id === product || id === CARD_PRODUCTS[product].walletCode || id === CARD_PRODUCTS[product].contentId,
  );

/**
 * The fallback stands in for a missing id as well as an unknown one.
 */
export function getCardDisplayName(id: string | undefined, fallback = 'Zelk Card'): string {
  const product = toCardProduct(id);
  return product ? CARD_PRODUCTS[product].displayName : fallback;
}

/** The partner id under which an edition's conversion rates are requested. */
export const getCardProductSlug = (cardProduct: CardProduct) => `zelk-${CARD_PRODUCT_TO_NAME_MAP[cardProduct]}`;

type Percent = `${number}%`;
type Stop = [color: string, opacity: number];

/**
 * The centre is the middle of the top edge, from which `from` fades into `to` at the radii. Keep
 * the `Percent` casts: without them the offsets would widen to `string`.
 */
const gradient = (backgroundColor: string, rx: Percent, ry: Percent, from: Stop, to: Stop) => ({
  backgroundColor,
  center: ['50%', '0%'] as [Percent, Percent],
  radii: { rx, ry },
  stops: [
    { offset: '0%' as Percent, stopColor: from[0], stopOpacity: from[1] },
    { offset: '100%' as Percent, stopColor: to[0], stopOpacity: to[1] },
  ],
});

const GRADIENTS = {
  SAPREL: gradient('#091926', '88.52%', '100%', ['#3A6C9E', 0.4], ['#040D16', 0]),
  ELBRIN: gradient('#2D2A27', '318.1%', '100%', ['#E3B587', 0.3], ['#2D2A27', 0.3]),
  TOLVO: gradient('#131416', '67.31%', '100.02%', ['#4F4F4F', 0.4], ['#0B0B0B', 0.4]),
};

export function getCardProductGradientConfig(cardProductOrId: string | undefined) {
  const product = toCardProduct(cardProductOrId);
  // Without an edition this is `undefined`, so callers need a background of their own.
  return product && GRADIENTS[product];
}

/**
 * Differs from `getCardDisplayName` in its fallback alone.
 */
export const getCardProductDisplayName = (cardProduct?: string) => getCardDisplayName(cardProduct, 'Zelk Mastercard');

/**
 * Read once, when the module loads. `||` makes an empty variable fall back to the static origin,
 * which `??` would not.
 */
const CARD_ART_URL = process.env.EXPO_PUBLIC_CARD_ART_URL || `${originOf('static')}/card-art`;

/** For when the card service names no image. */
export const getStaticCardArtUrl = (cardProduct?: string, design: CardDesign = 'STANDARD_PACKAGING') =>
  `${CARD_ART_URL}/${toCardProduct(cardProduct) ?? 'TOLVO'}/${design}`;
