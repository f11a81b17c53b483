/*
 * Turns a card's block config and an offer into the plain data that the card draws, one extractor
 * for each slot. Each asks the block for its slot, reads the configured fields and returns a
 * complete object, with null, an empty text or an empty list for what is absent.
 * `extractTimeSlotsData` instead takes line items, so the lines have to be extracted before it
 * runs. Image, badge and countdown are read together because a running countdown takes over the
 * badge.
 */
import { getFitnessClassesFromOffer } from '@core/features/fitness/rules';
import { type DateInput, toInstant } from '@core/services/time/date-time';
import { calculateTimeUntil, trustedNow } from '@core/services/time/event-countdown';
import { getProcessedBadgeTitle } from '../merchant';
import type { PlxOffer } from '../types';
import {
  extractFieldValue,
  extractSlotText,
  extractSlotValue,
  resolveConditionalConfig,
  textOnly,
  toDisplayText,
} from './fields';
import { AVAILABILITY_KEY, extractLine, getLineConfig, ITEM_DATE_TIME_KEY } from './line-items';
import {
  type FieldSpec,
  type PlxBlockConfigResult,
  type PlxCategoryConfig,
  type PlxCountdownConfig,
  type PlxLineItem,
  type PlxSlotConfig,
  type PlxSlotData,
  PlxSlotNames,
  type PlxTimeSlot,
} from './types';

const fieldText = (offer: PlxOffer, field?: FieldSpec) => textOnly(extractFieldValue(offer, field));

/** The merchant's logo is tried before any configured fallback. */
const logoThen = (offer: PlxOffer, fallbacks: readonly (string | null)[]) =>
  [offer.merchant?.assets?.logoUrl, ...fallbacks].filter((url): url is string => Boolean(url));

/** "2d 3h", "3h 20m" or "20m"; nothing once the time has come. The last minute reads "1m". */
export function getTimeLeftBeforeClose(now: DateInput, target: DateInput): string | undefined {
  const left = calculateTimeUntil(target, toInstant(now));
  // No result and zero time left are treated alike.
  if (!left?.totalMilliseconds) return undefined;
  // Only the two largest units are shown, so the minutes are dropped as soon as a full day is
  // left.
  if (left.days > 0) return `${left.days}d ${left.hours}h`;
  return left.hours > 0 ? `${left.hours}h ${left.minutes}m` : `${Math.max(left.minutes, 1)}m`;
}

export function getCountdownLabel(startTime?: string, endTime?: string, now = trustedNow()): string | null {
  // Both ends are needed: without an end there is no label, even before the start.
  if (!startTime || !endTime) return null;
  const [start, end] = [toInstant(startTime), toInstant(endTime)];
  // An unreadable end gives NaN, for which `now <= end` is false, so the negated test catches it;
  // `now > end` would let it through. The start needs a check of its own.
  if (Number.isNaN(start) || !(now <= end)) return null;
  // With a start at 18:00 and an end at 20:00, 17:40 reads "Drops in 20m" and 18:00 sharp reads
  // "Ends in 2h 0m".
  const timeLeft = getTimeLeftBeforeClose(now, now < start ? start : end);
  // At the very end `now` still passes the check above, but no time is left.
  if (!timeLeft) return null;
  return now < start ? `Drops in ${timeLeft}` : `Ends in ${timeLeft}`;
}

function extractCountdown(offer: PlxOffer, config?: PlxCountdownConfig): PlxSlotData['imageArea']['countdown'] {
  // Without a `shouldShow` field the countdown applies to every offer of the card.
  if (!config || (config.shouldShow && !extractFieldValue(offer, config.shouldShow))) return { label: null };
  const startTime = fieldText(offer, config.startDateTime);
  const endTime = fieldText(offer, config.endDateTime);
  // The times are returned even when the label is null because the countdown is over.
  return { label: getCountdownLabel(startTime, endTime), iconName: config.icon, startTime, endTime };
}

export function extractImageAreaData(offer: PlxOffer, block: PlxBlockConfigResult): PlxSlotData['imageArea'] {
  const slot = block.getSlot(PlxSlotNames.IMAGE_AREA);
  // `||` skips empty texts too, so the result is a usable value or null.
  const fallbackUrl = slot?.fallbackValue || block.categoryConfig?.fallbackImageUrl || null;
  const countdown = extractCountdown(offer, slot?.badge?.countdownOverride);
  const title = getProcessedBadgeTitle(fieldText(offer, slot?.badge?.title) ?? '', offer) || null;
  const iconName = fieldText(offer, slot?.badge?.icon) || null;
  // The logo joins the fallbacks only where a fallback picture is configured; `extractLeadingData`
  // offers it even without one when it reads a plain image field.
  return {
    image: {
      assetUrl: extractSlotText(offer, slot) ?? '',
      alt: offer.displayConfig?.baseTitle || offer.merchant?.zelkMerchantName || '',
      fallbackUrl,
      fallbackUrls: fallbackUrl ? logoThen(offer, [fallbackUrl]) : [],
    },
    badge: countdown.label ? { title: countdown.label, iconName: countdown.iconName || iconName } : { title, iconName },
    // The label shows once, as the badge.
    countdown: { ...countdown, label: null },
  };
}

export function extractLeadingData(offer: PlxOffer, block: PlxBlockConfigResult): PlxSlotData['leading'] {
  const empty = { icon: null, imageUrl: null, fallbackImageUrl: null, fallbackImageUrls: [] };
  // Here the block's slot wins over the category's, the reverse of the chin.
  const slot = block.getSlot(PlxSlotNames.LEADING) ?? block.categoryConfig?.leading;
  if (!slot) return empty;
  const isLogo = slot.imageType === 'logo';

  const variants = slot.config?.dataSource?.variants;
  if (variants) {
    // An empty `fallbackValues` list is kept by `??` and turns the fallbacks off, the logo
    // included, even if a single `fallbackValue` is set.
    const fallbacks = slot.fallbackValues ?? (slot.fallbackValue ? [slot.fallbackValue] : []);
    return {
      icon: null,
      // An empty text counts: it ends the search, and the card shows the fallbacks.
      imageUrl: variants.map(({ field }) => fieldText(offer, field)).find((url) => url !== undefined) ?? null,
      fallbackImageUrl: slot.fallbackValue || null,
      fallbackImageUrls: fallbacks.length > 0 ? logoThen(offer, fallbacks) : [],
      isLogo,
    };
  }

  const value = textOnly(extractSlotValue(offer, slot)) ?? null;
  // The path's name decides how the value is used: `displayConfig.badgeIconName` gives an icon,
  // `merchant.assets.logoUrl` a picture. One match is enough for the whole list, so a slot must
  // not mix icon and image fields. `flat` lets a single path pass as a list.
  if ([slot.field].flat().some((path) => path?.includes('Icon'))) return { ...empty, icon: value, isLogo };
  const fallbackImageUrl = block.categoryConfig?.fallbackImageUrl || null;
  return {
    icon: null,
    imageUrl: value,
    fallbackImageUrl,
    fallbackImageUrls: logoThen(offer, [fallbackImageUrl]),
    isLogo,
  };
}

export function extractTrailingData(offer: PlxOffer, block: PlxBlockConfigResult): PlxSlotData['trailing'] {
  const slot = block.getSlot(PlxSlotNames.TRAILING);
  const fixedIcon = textOnly(slot?.icon);
  // A fixed icon ends the search, so such a slot never shows a button.
  if (fixedIcon) return { icon: fixedIcon, buttonText: null };
  const config = resolveConditionalConfig(slot, offer);
  const text = extractSlotText(offer, config) ?? null;
  // At most one of the two is filled, and the config's type alone decides which.
  return config?.type === 'button' ? { icon: null, buttonText: text } : { icon: text, buttonText: null };
}

function extractHeading(offer: PlxOffer, config?: PlxSlotConfig): string {
  if (!config?.items) return textOnly(extractSlotValue(offer, config)) ?? '';
  const items = extractLine(offer, { items: config.items, fallback: config.fallback });
  // With several items, the first that has a text becomes the heading; the others are ignored.
  return items.map(({ text }) => textOnly(text)).find(Boolean) ?? '';
}

export function extractMiddleData(offer: PlxOffer, block: PlxBlockConfigResult): PlxSlotData['middle'] {
  const { categoryConfig } = block;
  const slot = block.getSlot(PlxSlotNames.MIDDLE);
  const bodySlot = block.getSlot(PlxSlotNames.BODY_SLOT);
  // A headline slot wins over any heading in `middle`, which is how a merchant group shows its
  // group's name. The body has a shorter order of its own: the category's, then the slot's.
  const headline =
    block.getSlot(PlxSlotNames.HEADLINE_SLOT) ??
    categoryConfig?.headlineSlot ??
    categoryConfig?.middle?.headline ??
    slot?.headline ??
    slot?.heading;
  return {
    heading: extractHeading(offer, headline),
    body: extractSlotText(offer, categoryConfig?.middle?.body ?? slot?.body) ?? '',
    line1: extractLine(offer, getLineConfig('line1', categoryConfig, bodySlot)),
    line2: extractLine(offer, getLineConfig('line2', categoryConfig, bodySlot)),
  };
}

export const extractDividerData = (offer: PlxOffer, block: PlxBlockConfigResult): PlxSlotData['divider'] => ({
  text: extractSlotText(offer, block.getSlot(PlxSlotNames.DIVIDER)) ?? null,
});

/**
 * Used whenever a category has no image fields, as when `extractLocalSectionData` passes an empty
 * block.
 */
const DEFAULT_IMAGES_SLOT: NonNullable<PlxCategoryConfig['imagesSlot']> = {
  additionalImages: 'merchant.assets.additionalImages',
  wideImage: 'displayConfig.wideImageUrl',
  coverImage: ['displayConfig.coverImageUrl', 'merchant.assets.coverImageUrl'],
};

/** The merchant's photos; without any, the wide image and the cover. */
export function extractImagesData(
  offer: PlxOffer,
  block: Pick<PlxBlockConfigResult, 'categoryConfig'>,
): PlxSlotData['images'] {
  // A category's own slot replaces the defaults as a whole; a field it leaves out isn't filled in
  // from them.
  const slot = block.categoryConfig?.imagesSlot ?? DEFAULT_IMAGES_SLOT;
  const name = offer.merchant?.zelkMerchantName || 'Merchant';
  const photo = (url: unknown) => ({ url: String(url), alt: `${name} photo` });

  const additional = extractFieldValue(offer, slot.additionalImages);
  // Empty entries go first, so a list of nothing but blanks still leads to the wide image and the
  // cover.
  const photos = Array.isArray(additional) ? additional.filter(Boolean).map(photo) : [];
  if (photos.length > 0) return photos;

  const wide = fieldText(offer, slot.wideImage);
  const cover = fieldText(offer, slot.coverImage);
  // The wide image comes first, and a cover with the same URL is left out so that one picture
  // isn't shown twice.
  return [...(wide ? [{ url: wide, alt: `${name} cover` }] : []), ...(cover && cover !== wide ? [photo(cover)] : [])];
}

/** One slot for each time, available when any entry at that time is. */
function mergeAvailability(items: readonly PlxLineItem[]): PlxTimeSlot[] {
  // Only the first item with this key is read, and its text has to be a list of entries.
  const entries = items.find(({ key }) => key === AVAILABILITY_KEY)?.text;
  if (!Array.isArray(entries)) return [];
  const slots = new Map<string, PlxTimeSlot>();
  for (const entry of entries) {
    if (!entry?.time) continue;
    // A time starts as unavailable and is switched on by any entry that isn't false: two entries
    // at 18:30, one false and one without `available`, give one available slot. The location is
    // that of the first entry, and the slots keep the order in which their times first appear.
    const slot = slots.get(entry.time) ?? { time: entry.time, available: false, location: entry.location };
    slot.available ||= entry.available !== false;
    slots.set(entry.time, slot);
  }
  return [...slots.values()];
}

/** The bookable times of the "availability" item, else the one time of the "itemDateTime" item. */
export function extractTimeSlotsData(
  dateTimeItems: readonly PlxLineItem[],
  availabilityItems: readonly PlxLineItem[],
  offer: PlxOffer,
): PlxTimeSlot[] {
  // Class references are added only for a list of classes; a single class leaves this empty, and
  // `withClasses` then adds nothing.
  const classes = Array.isArray(offer.categoryDetails?.fitness) ? getFitnessClassesFromOffer(offer) : [];

  function withClasses(slot: PlxTimeSlot): PlxTimeSlot {
    const refs = classes
      .filter(({ startDateTime }) => startDateTime === slot.time)
      .map(({ zelkClassId, brand }) => ({ zelkClassId, brand }));
    // The slot takes the id and brand of the first class at its time. When several start together,
    // all of them are listed as well, so that the choice isn't lost.
    return { ...slot, ...refs[0], ...(refs.length > 1 && { classRefsAtTime: refs }) };
  }

  const slots = mergeAvailability(availabilityItems);
  // One merged slot is enough to ignore the single date, even if that slot is unavailable.
  if (slots.length > 0) return slots.map(withClasses);
  const time = toDisplayText(dateTimeItems.find(({ key }) => key === ITEM_DATE_TIME_KEY)?.text)?.trim();
  // A lone start time carries no state, so it counts as available; a blank one gives no slot.
  return time ? [withClasses({ time, available: true })] : [];
}
