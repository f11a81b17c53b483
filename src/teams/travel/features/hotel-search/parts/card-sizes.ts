import { useTextScale } from '@kit/typography/text-scale';

export const MAP_IMAGE_HEIGHT = 112;
export const MAP_HOTEL_CARD_HEIGHT = 224;
/** Larger text needs more room below the picture. */
export const useMapCardHeight = () => MAP_HOTEL_CARD_HEIGHT + 190 * (useTextScale() - 1);
/** A card's share of the screen's width. */
export const MAP_CARD_WIDTH_RATIO = 0.9;

export const LIST_IMAGE_HEIGHT = 200;
export const LIST_HOTEL_CARD_HEIGHT = 320;
export const LIST_DVRA_CARD_HEIGHT = 380;
export const LIST_PADDING_HORIZONTAL = 24;
export const LIST_PADDING_HORIZONTAL_TOTAL = 2 * LIST_PADDING_HORIZONTAL;
