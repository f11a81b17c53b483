import { timeService } from '@core/services/time/time-service';
import { isObject } from '@core/services/utilities/value-by-path';
import { useMemo, useSyncExternalStore } from 'react';
import { BlockType, type OfferBlockVariant } from '../display-types';
import type { PlxOffer, ValueType } from '../types';
import { PLX_BLOCK_CONFIGS } from './block-configs';
import { extractChinData } from './chin';
import {
  extractDividerData,
  extractImageAreaData,
  extractImagesData,
  extractLeadingData,
  extractMiddleData,
  extractTimeSlotsData,
  extractTrailingData,
  getCountdownLabel,
} from './extractors';
import type { PlxBlockConfigResult, PlxBlockConfigTable, PlxSlotData } from './types';

const RESULT_BLOCK_TYPES: readonly string[] = [
  BlockType.CARD_SPOTLIGHT,
  BlockType.CARD_COMPACT,
  BlockType.CARD_FEATURED,
  BlockType.ELEVATED_SPOTLIGHT,
  BlockType.ELEVATED_COMPACT,
  BlockType.ELEVATED_FEATURED,
  BlockType.FLAT_SPOTLIGHT,
  BlockType.FLAT_COMPACT,
];

const normalizeBlockType = (blockType: string) =>
  RESULT_BLOCK_TYPES.includes(blockType) ? BlockType.CARD_RESULT : blockType;

/** The most specific layer that has a slot supplies it. Throws for a block type that the table doesn't have. */
export function getPlxBlockConfigResult(
  table: PlxBlockConfigTable,
  blockType: string,
  variant?: OfferBlockVariant,
  valueType?: ValueType,
): PlxBlockConfigResult {
  const block = Object.hasOwn(table, blockType) ? table[blockType] : undefined;
  if (!block) throw new Error(`No block configuration for "${blockType}".`);
  const layers = [variant && block.variants?.[variant], block].flatMap((config) => [
    valueType && config?.valueTypes?.[valueType],
    config,
  ]);
  return {
    getSlot: (name) => layers.find((layer) => layer?.slots?.[name])?.slots?.[name],
    categoryConfig: layers.find((layer) => layer?.categoryConfig)?.categoryConfig,
  };
}

/** An offer that carries its merchant's other benefits knows their number better than its caller. */
function countBenefits({ merchant, stackedOffers, displayConfig }: PlxOffer): number | undefined {
  if (merchant?.offerTileBenefits?.length) return merchant.offerTileBenefits.length;
  if (!stackedOffers?.length) return undefined;
  // A generic benefit is only a cover for the offers stacked on it.
  return stackedOffers.length + (displayConfig?.benefitsDisplay ? 0 : 1);
}

export function extractPlxSlotData(block: PlxBlockConfigResult, offer: PlxOffer, totalOffers = 1): PlxSlotData {
  const middle = extractMiddleData(offer, block);
  const lineItems = [...middle.line1, ...middle.line2];
  return {
    imageArea: extractImageAreaData(offer, block),
    leading: extractLeadingData(offer, block),
    middle,
    trailing: extractTrailingData(offer, block),
    chin: extractChinData(offer, block, countBenefits(offer) ?? totalOffers),
    divider: extractDividerData(offer, block),
    images: extractImagesData(offer, block),
    timeSlots: extractTimeSlotsData(lineItems, lineItems, offer),
    headline: middle.heading,
  };
}

export interface PlxSlotDataArgs {
  blockType?: BlockType | (string & {});
  variant?: OfferBlockVariant;
  offer: PlxOffer;
  /** The chin turns it into "+2 more benefits", so pass it only when the block stands for all of these offers. */
  totalOffers?: number;
}

/** Null when the block type is unknown or the offer can't be read. */
export function extractNewPlxSlotData({ blockType, variant, offer, totalOffers }: PlxSlotDataArgs): PlxSlotData | null {
  if (!blockType) return null;
  try {
    const block = getPlxBlockConfigResult(PLX_BLOCK_CONFIGS, normalizeBlockType(blockType), variant, offer.valueType);
    return extractPlxSlotData(block, offer, totalOffers);
  } catch {
    return null;
  }
}

/** Extracts again whenever the countdown in the badge changes. An offer without one never listens to the clock. */
function createSlotDataStore(args: PlxSlotDataArgs) {
  let slotData = extractNewPlxSlotData(args);
  let shownLabel = slotData?.imageArea.badge.title;
  const { startTime, endTime } = slotData?.imageArea.countdown ?? {};

  function subscribe(onChange: () => void) {
    if (!startTime || !endTime) return () => {};
    return timeService.registerTimeUpdateCallback(() => {
      const label = getCountdownLabel(startTime, endTime);
      if (label === shownLabel) return;
      shownLabel = label;
      slotData = extractNewPlxSlotData(args);
      onChange();
    });
  }

  return { subscribe, getSnapshot: () => slotData };
}

/**
 * Keeps its identity until an argument or the badge's countdown changes. Throws when the slots can't be resolved, so
 * cards need an error boundary.
 */
export function usePlxSlotData({ blockType, variant, offer, totalOffers = 1 }: PlxSlotDataArgs): PlxSlotData {
  const { subscribe, getSnapshot } = useMemo(
    () => createSlotDataStore({ blockType, variant, offer, totalOffers }),
    [blockType, variant, offer, totalOffers],
  );
  const slotData = useSyncExternalStore(subscribe, getSnapshot);
  if (!blockType) throw new Error('usePlxSlotData requires a blockType to resolve slot data.');
  if (!slotData) throw new Error(`Unable to resolve PLX slot data for blockType "${blockType}".`);
  return slotData;
}

/** Whether a part of the slot data, such as `slotData.chin`, holds any text, icon or image. */
export const shouldRenderSlot = (part: unknown): boolean =>
  isObject(part)
    ? Object.entries(part).some(([key, value]) => key !== 'type' && shouldRenderSlot(value))
    : typeof part === 'string' && part !== '';
