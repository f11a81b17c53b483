import type { BlockType, DisplayTypeV2, DisplayTypeVariant, OfferBlockVariant } from './display-types';
import type { LocationType } from './location';
import type { RecommendationModel } from './types';

/** Extra content below a placement. `SUNDREL` is the member-day trivia game. */
export const BottomContentKey = { SUNDREL: 'SUNDREL' } as const;
export type BottomContentKey = keyof typeof BottomContentKey;

export interface BlockVariantConfigs {
  /**
   * "emphasis" draws base cards as posters; "stack" fans a carousel out as a stack of cards; "section" draws a
   * merchant at length; "expandable" draws benefit tiles.
   */
  blockTypeVariant?: string;
  /** Makes a block of each item of an offer; see `expandItemOffers`. */
  itemKey?: string;
  /** What a block of a `MIXED` placement stands for, by its offer's value type or category. */
  variants?: Record<string, OfferBlockVariant>;
  [setting: string]: unknown;
}

interface BlockDisplay {
  blockDisplayType?: DisplayTypeV2;
  variant?: DisplayTypeVariant;
}

interface PlacementFields {
  id: string;
  /** Screens find a placement by it. */
  name?: string;
  condition?: unknown;
  heading?: string;
  shortName?: string;
  iconName?: string;
  merchantsList?: { merchantId: string; merchantName?: string }[];
  campaignIdsList?: string[];
  /** The slice of the ranking that is shown; the end is excluded. */
  displayIndexStart?: number | null;
  displayIndexEnd?: number | null;
  compositeFilters?: { key: string; value: unknown }[];
  /** A "COMPOSITE" placement has no blocks: it configures a listing's filters. */
  placementType?: 'OFFER' | 'COMPOSITE';
  locationType?: LocationType;
  themeMode?: 'light' | 'dark';
}

/** One section of a screen, as the placement service sends it. */
export interface DisplayScreenPlacement extends PlacementFields {
  description?: string;
  headingLinkLocation?: { web?: string; mobile?: string };
  blockType?: { blockName: BlockType };
  blockDisplayMobile?: BlockDisplay;
  blockDisplayWeb?: BlockDisplay;
  recommendationModel?: { name: RecommendationModel };
  blockVariant?: { blockVariantName: OfferBlockVariant; blockVariantConfigs?: BlockVariantConfigs };
}

export interface ScreenPlacements {
  /** In screen order. */
  placements: DisplayScreenPlacement[];
}

type NamedBlockDisplay = BlockDisplay & { id: string; internalLabel?: string };

/** The same section, as the content service models it. */
export interface PlxPlacementRecord extends PlacementFields {
  sectionDescription?: string;
  headingLinkLocation?: {
    id: string;
    __typename: 'RouteRecord';
    _modelApiKey: 'route';
    name: string;
    externalUrl?: string;
    externalUrlMobile?: string;
  };
  blockType?: { id: string; blockName: BlockType };
  blockDisplayMobile?: NamedBlockDisplay;
  blockDisplayWeb?: NamedBlockDisplay;
  recommendationModel?: { id: string; name: RecommendationModel };
  blockVariant?: { blockVariantName: OfferBlockVariant };
  blockVariantConfigs?: BlockVariantConfigs;
  bottomContentKey?: BottomContentKey;
}

/** The renderer takes either form. */
export type PlxPlacement = PlxPlacementRecord | DisplayScreenPlacement;

export function convertDisplayScreenPlacementToPlxPlacementRecord({
  description,
  headingLinkLocation: link,
  blockType,
  blockDisplayMobile,
  blockDisplayWeb,
  recommendationModel,
  blockVariant,
  ...fields
}: DisplayScreenPlacement): PlxPlacementRecord {
  const { id, name, heading, shortName } = fields;
  const named = (display: BlockDisplay | undefined, platform: string) =>
    display && { ...display, id: `${id}-${platform}`, internalLabel: shortName };
  return {
    ...fields,
    sectionDescription: description,
    headingLinkLocation: link && {
      id,
      __typename: 'RouteRecord',
      _modelApiKey: 'route',
      name: heading ?? '',
      externalUrl: link.web || undefined,
      externalUrlMobile: link.mobile || undefined,
    },
    blockType: blockType && { id: blockType.blockName, blockName: blockType.blockName },
    blockDisplayMobile: named(blockDisplayMobile, 'mobile'),
    blockDisplayWeb: named(blockDisplayWeb, 'web'),
    recommendationModel: recommendationModel && { id: recommendationModel.name, name: recommendationModel.name },
    blockVariant: blockVariant && { blockVariantName: blockVariant.blockVariantName },
    blockVariantConfigs: blockVariant?.blockVariantConfigs,
    merchantsList: fields.merchantsList?.map(({ merchantId, merchantName }) => ({ merchantId, merchantName })),
    displayIndexStart: fields.displayIndexStart ?? null,
    displayIndexEnd: fields.displayIndexEnd ?? null,
    bottomContentKey: name === 'vellora_sundrel' ? BottomContentKey.SUNDREL : undefined,
    placementType: fields.placementType ?? 'OFFER',
  };
}

const RECORD_ONLY_FIELDS = ['sectionDescription', 'blockVariantConfigs', 'bottomContentKey'];

const isPlacementRecord = (item: PlxPlacement): item is PlxPlacementRecord =>
  RECORD_ONLY_FIELDS.some((field) => field in item) ||
  (typeof item.blockType === 'object' && item.blockType !== null && 'id' in item.blockType);

export const toPlacementRecord = (item: PlxPlacement): PlxPlacementRecord =>
  isPlacementRecord(item) ? item : convertDisplayScreenPlacementToPlxPlacementRecord(item);
