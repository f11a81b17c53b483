import { useMemo } from 'react';
import { useWindowDimensions } from 'react-native';
import { DisplayTypeV2 } from './display-types';

/** Width divided by height. */
export const CARD_CONTAINER_ASPECT_RATIOS = {
  DEFAULT: 5 / 6,
  EMPHASIS: 11 / 12,
  MEDIUM_CARD: 17 / 19,
  LARGE_CARD: 181 / 230,
} as const;

export const CARD_DIMENSIONS = { EMPHASIS_HORIZONTAL_SCROLL: { WIDTH: 320, HEIGHT: 360 } } as const;

/** Leaves room for the edge of the next card. */
export const FLAT_CAROUSEL_CARD_WIDTH_RATIO = 0.82;
export const FLAT_CAROUSEL_CARD_MAX_WIDTH = 340;
export const FEATURE_CARD_WIDTH = 358;
export const FEATURE_CARD_HEIGHT = 400;
export const SPOTLIGHT_CARD_WIDTH = 320;
export const COMPACT_CARD_MAX_WIDTH = 358;
/** Fits between the margins of a 320-point window. */
export const ELEVATED_SPOTLIGHT_CARD_WIDTH = 288;
export const ELEVATED_CARD_SHADOW_INSET = 16;
/** Two tiles and the edge of a third fit a phone. */
export const TILE_WIDTH = 160;
export const SUGGESTION_CARD = { width: 320, height: 400 } as const;
/** The least that a suggestion card's picture gets of that height. */
export const SUGGESTION_IMAGE_HEIGHT = 225;

const SINGLE_CARD_MARGINS = 32;
const LIST_MARGINS = 50;
const EMPHASIS = 'emphasis';

export interface PlxDimensions {
  carouselWidth: number;
  carouselHeight: number;
  /** The card's size is 0 unless it is an emphasis card. */
  cardWidth: number;
  cardHeight: number;
  /** 0 unless the placement is a list. */
  cardCollectionWidth: number;
}

export function calculateCarouselDimensions(width: number, blockTypeVariant?: string) {
  const ratio = CARD_CONTAINER_ASPECT_RATIOS[blockTypeVariant === EMPHASIS ? 'EMPHASIS' : 'DEFAULT'];
  return { carouselWidth: width, carouselHeight: width / ratio };
}

export function calculateEmphasisCardDimensions(
  width: number,
  carouselHeight: number,
  isHorizontalScroll: boolean,
  isSingleOffer: boolean,
): Pick<PlxDimensions, 'cardWidth' | 'cardHeight'> {
  if (isSingleOffer) return { cardWidth: width - SINGLE_CARD_MARGINS, cardHeight: carouselHeight };
  if (!isHorizontalScroll) return { cardWidth: width, cardHeight: carouselHeight };
  const { WIDTH, HEIGHT } = CARD_DIMENSIONS.EMPHASIS_HORIZONTAL_SCROLL;
  return { cardWidth: WIDTH, cardHeight: HEIGHT };
}

export const calculateFlatCarouselCardWidth = (width: number) =>
  Math.round(Math.min(width * FLAT_CAROUSEL_CARD_WIDTH_RATIO, FLAT_CAROUSEL_CARD_MAX_WIDTH));

export const calculateCardCollectionWidth = (width: number, displayType?: DisplayTypeV2) =>
  displayType === DisplayTypeV2.LIST || displayType === DisplayTypeV2.DIVIDER_LIST ? width - LIST_MARGINS : 0;

export interface PlxLayout {
  displayType?: DisplayTypeV2;
  blockTypeVariant?: string;
  isSingleOffer?: boolean;
}

/** Keeps its identity until the layout or the window's width changes. */
export function usePlxDimensions({ displayType, blockTypeVariant, isSingleOffer = false }: PlxLayout): PlxDimensions {
  const { width } = useWindowDimensions();
  return useMemo(() => {
    const carousel = calculateCarouselDimensions(width, blockTypeVariant);
    const isHorizontalScroll = displayType === DisplayTypeV2.HORIZONTAL_SCROLL;
    const card =
      blockTypeVariant === EMPHASIS
        ? calculateEmphasisCardDimensions(width, carousel.carouselHeight, isHorizontalScroll, isSingleOffer)
        : { cardWidth: 0, cardHeight: 0 };
    return { ...carousel, ...card, cardCollectionWidth: calculateCardCollectionWidth(width, displayType) };
  }, [width, displayType, blockTypeVariant, isSingleOffer]);
}
