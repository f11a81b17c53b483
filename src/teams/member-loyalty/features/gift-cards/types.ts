/** A card that the member owns. */
export interface GiftCardRecord {
  cardId: string;
  brandId: string;
  brandName: string;
  brandFaceplateUrl: string;
  valueDollars: number;
  /** "REVEALED", "CLAIMED", "SPENT" or, before any of them, another value. */
  status: string;
  isSent: boolean;
}

/** What the card's own screen shows beside it. Its number comes through the secure labels only. */
export interface OwnedGiftCardRecord extends GiftCardRecord {
  issuedAt?: string;
  /** Who gave it, when the member didn't buy it. */
  giftFrom?: string;
  /** What it cost the member; credit in dollars. */
  paid?: { points: number; credits: number };
  /** As the brand names it; see `giftCardBarcodeTypeToBcid`. */
  barcodeType?: string;
  hasPin?: boolean;
  /** Opens a sent card for the friend. */
  giftLink?: string;
  addToWalletLink?: string;
}

/** A brand as the gift card service sells it. */
export interface GiftCardBrandRecord {
  id: string;
  name: string;
  faceplateUrl: string;
  description?: string;
  variableRedeemMinDollars: number;
  variableRedeemMaxDollars: number;
  incrementDollars?: number;
  /** The only amounts of a brand without a free range. */
  fixedLoadAmountsDollars?: number[];
  isSoldOut?: boolean;
}

/** A brand as lists show it. */
export interface GiftCardBrandItem {
  id: string;
  name: string;
  imageUrl: string;
  minAmount?: number;
  maxAmount?: number;
  description?: string;
  isSoldOut?: boolean;
}

export type GiftCardCarouselItem =
  ({ type: 'card' } & GiftCardRecord) | { type: 'credit'; value: number; cardId: 'credit' };

/** What the member agrees to with the swipe. */
export interface GiftCardOrder {
  brandId: string;
  giftcardAmountDollars: number;
  pointsAmount: number;
  creditAmountDollars: number;
  sendAfterPurchase: boolean;
}
