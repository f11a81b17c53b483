/*
 * Turns the configured metadata lines of a card into the items it shows. `extractLine` reads the
 * line's shape and passes its items on; each then has its conditions resolved, its raw value read
 * and its text made. An item without text becomes null, which `flatMap` drops, so the results hold
 * only items with something to show, in configured order.
 */
import type { PlxOffer } from '../types';
import { extractFieldValue, extractSlotText, resolveConditionalConfig, toDisplayText } from './fields';
import type { PlxCategoryConfig, PlxLineConfig, PlxLineItem, PlxSlotConfig } from './types';

/** The keys of the two items that `extractTimeSlotsData` reads. */
export const AVAILABILITY_KEY = 'availability';
export const ITEM_DATE_TIME_KEY = 'itemDateTime';

function itemText(offer: PlxOffer, config: PlxSlotConfig, key: string | undefined, value: unknown) {
  // Time slots are built from the raw array, so it passes through unformatted; an empty one drops
  // the item.
  if (key === AVAILABILITY_KEY) return Array.isArray(value) && value.length > 0 ? value : undefined;
  // `extractSlotText` would turn the date into display text such as "Sat, Jul 4, 7:30 PM", which
  // can't serve as a slot's time.
  return key === ITEM_DATE_TIME_KEY ? toDisplayText(value) : extractSlotText(offer, config);
}

/** Null when the offer has nothing to show for the item. */
export function extractLineItem(offer: PlxOffer, item: PlxSlotConfig): PlxLineItem | null {
  const config = resolveConditionalConfig(item, offer);
  if (!config) return null;
  // A branch without its own key inherits the outer item's.
  const key = config.key ?? item.key;
  const value = extractFieldValue(offer, config.field);
  const text = itemText(offer, config, key, value);
  return text ? { key, text, value } : null;
}

export const extractDirectArrayItems = (offer: PlxOffer, items: readonly PlxSlotConfig[]): PlxLineItem[] =>
  items.flatMap((item) => extractLineItem(offer, item) ?? []);

/** Only the first item that has something to show. */
export const extractWithFallback = (offer: PlxOffer, items: readonly PlxSlotConfig[]) =>
  extractDirectArrayItems(offer, items).slice(0, 1);

export const getLineConfig = (line: 'line1' | 'line2', categoryConfig?: PlxCategoryConfig, bodySlot?: PlxSlotConfig) =>
  categoryConfig?.middle?.[line] ?? bodySlot?.[line];

export function extractLine(offer: PlxOffer, line?: PlxLineConfig): PlxLineItem[] {
  if (!line) return [];
  if (Array.isArray(line)) return extractDirectArrayItems(offer, line);
  // An object with neither field nor key is read as `{ items, fallback }`.
  if (line.field || line.key) return extractDirectArrayItems(offer, [line]);
  return (line.fallback ? extractWithFallback : extractDirectArrayItems)(offer, line.items ?? []);
}
