/** How a placement lays out its blocks. */
export const DisplayTypeV2 = {
  CAROUSEL: 'CAROUSEL',
  LIST: 'LIST',
  DIVIDER_LIST: 'DIVIDER_LIST',
  HORIZONTAL_SCROLL: 'HORIZONTAL_SCROLL',
} as const;
export type DisplayTypeV2 = keyof typeof DisplayTypeV2;

export const DisplayTypeVariant = {
  TOP_ARROWS: 'TOP_ARROWS',
  COUNTDOWN: 'COUNTDOWN',
  HEADER_LIST: 'HEADER_LIST',
  VERTICAL_LIST: 'VERTICAL_LIST',
} as const;
export type DisplayTypeVariant = keyof typeof DisplayTypeVariant;

/** What kind of card one block is. */
export const BlockType = {
  CARD_BASE: 'CARD_BASE',
  CARD_FEATURED: 'CARD_FEATURED',
  CARD_SUGGESTION: 'CARD_SUGGESTION',
  CARD_SPOTLIGHT: 'CARD_SPOTLIGHT',
  CARD_COMPACT: 'CARD_COMPACT',
  ELEVATED_SPOTLIGHT: 'ELEVATED_SPOTLIGHT',
  ELEVATED_FEATURED: 'ELEVATED_FEATURED',
  ELEVATED_COMPACT: 'ELEVATED_COMPACT',
  VALUE_ITEM: 'VALUE_ITEM',
  TILE: 'TILE',
  LISTING_RESULT: 'LISTING_RESULT',
  LISTING_MENU: 'LISTING_MENU',
  CARD_RESULT: 'CARD_RESULT',
  FLAT_SPOTLIGHT: 'FLAT_SPOTLIGHT',
  FLAT_COMPACT: 'FLAT_COMPACT',
} as const;
export type BlockType = keyof typeof BlockType;

/** Inside an item-list card, merchants have a row of their own, which no placement names. */
export type CardType = BlockType | 'MERCHANT_ROW';

/** What one block stands for. */
export const OfferBlockVariant = {
  MERCHANT: 'MERCHANT',
  ITEM: 'ITEM',
  OFFER: 'OFFER',
  MIXED: 'MIXED',
  MERCHANT_GROUP: 'MERCHANT_GROUP',
  INLINE_OFFER: 'INLINE_OFFER',
  BENEFIT: 'BENEFIT',
} as const;
export type OfferBlockVariant = keyof typeof OfferBlockVariant;

/** The platform that offers are prepared for. */
export const Platform = { MOBILE: 'MOBILE' } as const;
export type Platform = keyof typeof Platform;

interface DisplayTypeConfig {
  supportedVariants: readonly DisplayTypeVariant[];
  defaultVariant: DisplayTypeVariant;
}

const LIST_CONFIG: DisplayTypeConfig = {
  supportedVariants: ['HEADER_LIST', 'VERTICAL_LIST'],
  defaultVariant: 'HEADER_LIST',
};

/** A horizontal scroll has no variants. */
export const DISPLAY_TYPE_CONFIG: Partial<Record<DisplayTypeV2, DisplayTypeConfig>> = {
  CAROUSEL: { supportedVariants: ['TOP_ARROWS', 'COUNTDOWN'], defaultVariant: 'TOP_ARROWS' },
  LIST: LIST_CONFIG,
  DIVIDER_LIST: LIST_CONFIG,
};

export const isValidDisplayTypeVariant = (displayType: DisplayTypeV2, variant: DisplayTypeVariant) =>
  DISPLAY_TYPE_CONFIG[displayType]?.supportedVariants.includes(variant) ?? false;

export const getDefaultVariant = (displayType: DisplayTypeV2): DisplayTypeVariant =>
  DISPLAY_TYPE_CONFIG[displayType]?.defaultVariant ?? DisplayTypeVariant.TOP_ARROWS;
