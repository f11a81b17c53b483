import { PAGE_MARGIN, ScrollRow } from '@app/shared/offers/ScrollRow';
import type { PlxCardProps, PlxLayoutProps } from '@app/shared/offers/types';
import {
  calculateCarouselDimensions,
  calculateEmphasisCardDimensions,
  calculateFlatCarouselCardWidth,
  ELEVATED_SPOTLIGHT_CARD_WIDTH,
  SPOTLIGHT_CARD_WIDTH,
  SUGGESTION_CARD,
  TILE_WIDTH,
} from '@core/features/placements/dimensions';
import {
  type BlockType,
  type CardType,
  type DisplayTypeV2,
  type DisplayTypeVariant,
  getDefaultVariant,
  isValidDisplayTypeVariant,
} from '@core/features/placements/display-types';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { LAYOUT } from '@kit/tokens/sizes';
import { type ComponentType, createElement, useState } from 'react';
import { PlxTile } from './cards/PlxTile';

// The first screen shows a row of tiles. Every other card and layout loads when a placement asks for it.

const loaders = new Map<unknown, () => Promise<unknown>>();

/** What is here in time doesn't suspend: React would keep the placeholder for 300 ms and then move what stands below. */
function preloadable<Props extends object>(load: () => Promise<{ default: ComponentType<Props> }>) {
  let loaded: ComponentType<Props> | undefined;
  const LazyPart = lazyPart(load);
  // biome-ignore lint/correctness/noComponentHookFactories: called once for each card and layout.
  function Part(props: Props) {
    const [Content] = useState(() => loaded ?? LazyPart);
    return createElement(Content, props);
  }
  loaders.set(Part, async () => {
    loaded = (await load()).default;
  });
  return Part;
}

/** Starts loading a part's code. A failure is reported when the part is drawn, which tries again. */
export const preload = (Part: unknown) =>
  void loaders
    .get(Part)?.()
    .catch(() => {});

export interface CardKind {
  Card: ComponentType<PlxCardProps>;
  /** Beside other cards, where the window has room for it. */
  width: number;
  /** Roughly, for its placeholder. */
  height: number;
  /** A press always shows the offer's details, also where the offer has a link. */
  opensDetails?: boolean;
  /** Also names the benefits that other cards only count: "+1 more benefit". */
  namesStacked?: boolean;
}

const Base = preloadable(() => import('./cards/PlxCardBase'));
const Feature = preloadable(() => import('./cards/PlxCardFeature'));
const Spotlight = preloadable(() => import('./cards/PlxCardSpotlight'));
const Compact = preloadable(() => import('./cards/PlxCardCompact'));
const Row = preloadable(() => import('./cards/PlxRow'));

const spotlight = { Card: Spotlight, width: SPOTLIGHT_CARD_WIDTH, height: 380 };
const feature = { Card: Feature, width: ELEVATED_SPOTLIGHT_CARD_WIDTH, height: 322, namesStacked: true };
const compact = { Card: Compact, width: ELEVATED_SPOTLIGHT_CARD_WIDTH, height: 104 };
const row = { Card: Row, width: SPOTLIGHT_CARD_WIDTH, height: 64 };

const CARDS: Record<CardType, CardKind> = {
  TILE: { Card: PlxTile, width: TILE_WIDTH, height: 158 },
  CARD_BASE: { Card: Base, width: 264, height: 280 },
  CARD_SUGGESTION: { Card: preloadable(() => import('./cards/PlxCardSuggestion')), ...SUGGESTION_CARD },
  CARD_FEATURED: feature,
  ELEVATED_FEATURED: feature,
  CARD_SPOTLIGHT: spotlight,
  CARD_RESULT: spotlight,
  FLAT_SPOTLIGHT: { ...spotlight, height: 334 },
  ELEVATED_SPOTLIGHT: { ...spotlight, width: ELEVATED_SPOTLIGHT_CARD_WIDTH },
  CARD_COMPACT: compact,
  FLAT_COMPACT: compact,
  ELEVATED_COMPACT: compact,
  VALUE_ITEM: row,
  LISTING_MENU: row,
  MERCHANT_ROW: row,
  LISTING_RESULT: {
    ...row,
    Card: preloadable(() => import('./cards/PlxListingResult')),
    height: 116,
    namesStacked: true,
  },
};

const EMPHASIS: CardKind = { Card: preloadable(() => import('./cards/PlxCardEmphasis')), width: 300, height: 330 };

/** By `blockTypeVariant`; they replace the block type's own card. */
const CARD_VARIANTS = new Map<string | undefined, CardKind>([
  ['emphasis', EMPHASIS],
  ['stack', EMPHASIS],
  [
    'section',
    {
      Card: preloadable(() => import('./cards/PlxSectionCard')),
      width: SPOTLIGHT_CARD_WIDTH,
      height: 420,
      namesStacked: true,
    },
  ],
  [
    'expandable',
    { ...row, Card: preloadable(() => import('./cards/ExpandableOfferItem')), opensDetails: true, namesStacked: true },
  ],
]);

export const PlacementFilterBar = preloadable(() => import('./parts/PlacementFilterBar'));

const OfferCarousel = preloadable(() => import('./layouts/OfferCarousel'));
const CardStack = preloadable(() => import('./layouts/CardStack'));
const VerticalList = preloadable(() => import('./layouts/OfferMerchantVerticalList'));
const ItemListCarousel = preloadable(() => import('./layouts/ItemListCarousel'));

export interface PlacementLook {
  displayType?: DisplayTypeV2;
  displayTypeVariant?: DisplayTypeVariant;
  blockType?: BlockType;
  blockTypeVariant?: string;
}

export interface ResolvedLook extends CardKind {
  Layout: ComponentType<PlxLayoutProps>;
  displayType: DisplayTypeV2;
  displayTypeVariant: DisplayTypeVariant;
  blockType: CardType;
}

function layoutOf({ displayType, blockTypeVariant }: PlacementLook, variant: DisplayTypeVariant) {
  if (displayType === 'HORIZONTAL_SCROLL') return ScrollRow;
  if (displayType === 'CAROUSEL') return blockTypeVariant === 'stack' ? CardStack : OfferCarousel;
  if (displayType !== 'LIST' && displayType !== 'DIVIDER_LIST') return undefined;
  return variant === 'HEADER_LIST' ? ItemListCarousel : VerticalList;
}

const COLUMN_WIDTH = LAYOUT.maxWidth.compact;

/** An emphasis card fills the page's column, unless it stands in a row. Other cards are as tall as their content. */
export function cardSizeOf(
  { blockTypeVariant }: PlacementLook,
  { displayType, width }: ResolvedLook,
  windowWidth: number,
  offerCount: number,
): { width: number; height?: number } {
  if (blockTypeVariant !== 'emphasis') return { width };
  const page = Math.min(windowWidth, COLUMN_WIDTH);
  const { carouselHeight } = calculateCarouselDimensions(page, blockTypeVariant);
  const isRow = displayType === 'HORIZONTAL_SCROLL';
  const { cardWidth, cardHeight } = calculateEmphasisCardDimensions(page, carouselHeight, isRow, offerCount === 1);
  return { width: Math.min(cardWidth, page - 2 * PAGE_MARGIN), height: cardHeight };
}

/** Undefined for a layout or a card that this version doesn't know. An unknown variant gets the layout's default. */
export function resolveLook(look: PlacementLook, windowWidth: number): ResolvedLook | undefined {
  const { displayType, displayTypeVariant: wanted, blockType, blockTypeVariant } = look;
  if (!displayType || !blockType || !Object.hasOwn(CARDS, blockType)) return undefined;
  const displayTypeVariant =
    wanted && isValidDisplayTypeVariant(displayType, wanted) ? wanted : getDefaultVariant(displayType);
  const Layout = layoutOf(look, displayTypeVariant);
  const isMerchantRow = Layout === ItemListCarousel && blockType === 'LISTING_MENU';
  const cardType = isMerchantRow ? 'MERCHANT_ROW' : blockType;
  const card = CARD_VARIANTS.get(blockTypeVariant) ?? CARDS[cardType];
  const width = Math.min(card.width, calculateFlatCarouselCardWidth(windowWidth));
  return Layout && { ...card, width, Layout, displayType, displayTypeVariant, blockType: cardType };
}
