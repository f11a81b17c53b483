import { useIsWidestText } from '@kit/typography/larger-text';
import { useTextScale } from '@kit/typography/text-scale';
import { StyleSheet } from 'react-native';

export const MAP_IMAGE_HEIGHT = 112;
export const MAP_HOTEL_CARD_HEIGHT = 224;
/** Larger text needs more room below the picture, and the widest takes the picture's as well. */
export function useMapCardHeight() {
  const height = MAP_HOTEL_CARD_HEIGHT + 190 * (useTextScale() - 1);
  return useIsWidestText() ? height - MAP_IMAGE_HEIGHT : height;
}
/** A card's share of the screen's width. */
export const MAP_CARD_WIDTH_RATIO = 0.9;

export const LIST_IMAGE_HEIGHT = 200;
export const LIST_HOTEL_CARD_HEIGHT = 320;
export const LIST_DVRA_CARD_HEIGHT = 380;
/** Here, larger text needs more room on the picture. */
export const useDvraCardHeight = () => LIST_DVRA_CARD_HEIGHT + 120 * Math.max(0, useTextScale() - 1);
export const LIST_PADDING_HORIZONTAL = 24;
export const LIST_PADDING_HORIZONTAL_TOTAL = 2 * LIST_PADDING_HORIZONTAL;

/** The same in light and dark themes. */
export const travelStyles = StyleSheet.create({
  cardShadow: { boxShadow: '0px 12px 8px rgba(0, 0, 0, 0.12)' },
  loadingCardShadow: { boxShadow: '0px 4px 7px rgba(0, 0, 0, 0.12)' },
});
