/*
 * Fills the strip below a card with an icon, two texts and a button or icon at its end.
 * `extractChinData` finds the chin's config and reduces a list of classes to one before anything
 * is read, because the steps after it expect a single class. Leading, middle and trailing are then
 * worked out separately. A card without a chin config gets an empty strip rather than null.
 */
import { isRecord } from '@core/services/utilities/is-record';
import type { PlxOffer } from '../types';
import {
  extractFieldValue,
  extractSlotText,
  resolveCaseBody,
  resolveConditionalConfig,
  textOnly,
  toDisplayText,
} from './fields';
import {
  type PlxBlockConfigResult,
  type PlxButtonConfig,
  type PlxChinTrailing,
  type PlxSlotConfig,
  type PlxSlotData,
  PlxSlotNames,
} from './types';

/** Reduces a list of classes to its first. */
export function normalizeFitnessCategoryDetails(offer: PlxOffer): PlxOffer {
  // The offer is copied, not changed, since `extractTimeSlotsData` needs the full list of classes.
  // An empty list stays as it is and later counts as no class.
  const classes = offer.categoryDetails?.fitness;
  if (!Array.isArray(classes) || classes.length === 0) return offer;
  return { ...offer, categoryDetails: { ...offer.categoryDetails, fitness: classes[0] } };
}

export interface VelloraData {
  /** "3 of 12 available" for a member-day class; otherwise empty. */
  velloraBody: string;
  isVelloraClass: boolean;
  /**
   * Both counts are passed on as they stand, even when `velloraBody` is empty.
   */
  availableVelloraSpots?: number;
  totalVelloraSpots?: number;
}

export function extractVelloraData({ categoryDetails }: PlxOffer): VelloraData {
  const fitness = categoryDetails?.fitness;
  // A list gives no data, so the offer has to go through `normalizeFitnessCategoryDetails` first.
  if (!fitness || Array.isArray(fitness)) return { velloraBody: '', isVelloraClass: false };
  const { availableVelloraSpots, totalVelloraSpots } = fitness;
  const isVelloraClass = Boolean(fitness.isVelloraClass);
  // Comparing with null lets zero through, so a full class reads "0 of 12 available".
  const showsSpots = isVelloraClass && availableVelloraSpots != null && totalVelloraSpots != null;
  const velloraBody = showsSpots ? `${availableVelloraSpots} of ${totalVelloraSpots} available` : '';
  return { velloraBody, isVelloraClass, availableVelloraSpots, totalVelloraSpots };
}

export const extractChinLeading = ({ leading }: PlxSlotConfig, offer: PlxOffer) =>
  textOnly(leading?.icon) ?? extractSlotText(offer, leading) ?? '';

export const extractChinTitle = (middle: PlxSlotConfig | undefined, offer: PlxOffer) =>
  extractSlotText(offer, middle?.headline ?? middle?.heading) ?? '';

export function extractChinDescription(middle: PlxSlotConfig | undefined, offer: PlxOffer, count: number): string {
  // The condition is resolved first because the cases may sit in either of its branches.
  const body = resolveConditionalConfig(middle?.body, offer);
  return body?.cases ? resolveCaseBody(body.cases, count, offer) : (extractSlotText(offer, body) ?? '');
}

function extractAvailability({ availability }: PlxButtonConfig, offer: PlxOffer): PlxChinTrailing {
  const value = extractFieldValue(offer, availability?.field);
  // An unknown state leaves the button as configured. Only undefined counts as unknown; false has
  // to go on and disable it.
  if (!availability || value === undefined) return {};
  // Any text but "AVAILABLE" disables the button and becomes the reason itself.
  if (availability.type !== 'boolean')
    return { isButtonDisabled: value !== 'AVAILABLE', disabledReason: String(value) };
  if (value) return { isButtonDisabled: false };
  return {
    isButtonDisabled: true,
    disabledReason: 'NOT_BOOKABLE',
    ...(availability.disabledText && { buttonText: availability.disabledText }),
  };
}

export function extractChinTrailing(chin: PlxSlotConfig, offer: PlxOffer): PlxChinTrailing {
  const config = resolveConditionalConfig(chin[PlxSlotNames.TRAILING], offer);
  if (!config) return {};
  // A config without a `button` key is a plain text or icon, and a missing `type` means an icon.
  if (!('button' in config)) {
    const text = extractSlotText(offer, config);
    return config.type === 'button' ? { type: 'button', buttonText: text } : { type: 'icon', iconName: text };
  }

  if (!isRecord(config.button)) return {};
  const button: PlxButtonConfig = config.button;
  const iconField = typeof config.icon === 'object' ? config.icon.field : undefined;
  // Availability is spread last so that its `disabledText` can replace the button's usual text.
  return {
    type: 'button',
    buttonText: button.text || toDisplayText(extractFieldValue(offer, button.field)),
    iconName: toDisplayText(extractFieldValue(offer, iconField)) ?? button.icon,
    ...extractAvailability(button, offer),
  };
}

/** The strip below a card. `count` is the number of benefits that the card stands for. */
export function extractChinData(fullOffer: PlxOffer, block: PlxBlockConfigResult, count: number): PlxSlotData['chin'] {
  // The category's chin wins over the block's own.
  const chin = block.categoryConfig?.chinSlot ?? block.getSlot(PlxSlotNames.CHIN_SLOT);
  if (!chin) return { leading: { icon: '' }, middle: { heading: '', body: '' }, trailing: {} };

  const offer = normalizeFitnessCategoryDetails(fullOffer);
  // Taking the first two values out leaves just the two counts to spread into `middle`. The spots
  // text goes before the configured description.
  const { velloraBody, isVelloraClass: _, ...spots } = extractVelloraData(offer);
  return {
    leading: { icon: extractChinLeading(chin, offer) },
    middle: {
      heading: extractChinTitle(chin.middle, offer),
      body: velloraBody || extractChinDescription(chin.middle, offer, count),
      ...spots,
    },
    trailing: extractChinTrailing(chin, offer),
  };
}
