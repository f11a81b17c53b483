import { EASTERN_TIMEZONE, parseInTimezone } from '@core/services/time/date-time';
import { SOUL_CYCLE_ID } from './constants';
import type { FitnessClassItem, FitnessOffer, FitnessStudioSlotPressInput, RawFitnessClassItem } from './types';

type MaybeOffer = FitnessOffer | null | undefined;
type MaybeEntry = RawFitnessClassItem | null | undefined;

export const isSoulCycle = (brand?: string | null): boolean =>
  brand === SOUL_CYCLE_ID || Boolean(brand?.toLowerCase().includes('soulcycle'));

export const isBarrys = (brand?: string | null): boolean => Boolean(brand?.toLowerCase().includes('barrys'));

/** Undefined for a class that isn't the cycling partner's. */
export function getSoulcycleIdsFromZelkClassId(zelkClassId: string): { classId: string } | undefined {
  const [brand, ...ids] = zelkClassId.split('=');
  const classId = ids.at(-1);
  return isSoulCycle(brand) && classId ? { classId } : undefined;
}

function entriesOf(offer: MaybeOffer): RawFitnessClassItem[] {
  const fitness = offer?.categoryDetails?.fitness ?? [];
  return Array.isArray(fitness) ? fitness : [fitness];
}

// An empty id or brand doesn't fall back: it makes the entry unusable.
const classIdOf = (entry: MaybeEntry) => entry?.zelkClassId ?? entry?.classId;
const brandOf = (entry: MaybeEntry) => entry?.brand ?? entry?.classType;
const timeKeyOf = (entry: MaybeEntry) => entry?.availableTimes?.[0]?.time || entry?.startDateTime || undefined;

export function normalizeFitnessClassItem(raw: MaybeEntry): FitnessClassItem | undefined {
  const zelkClassId = classIdOf(raw);
  const brand = brandOf(raw);
  if (!zelkClassId || !brand) return undefined;
  return { ...raw, zelkClassId, brand, startDateTime: timeKeyOf(raw) ?? raw?.startDateTime };
}

export const getFitnessClassItemFromOffer = (offer: MaybeOffer) => normalizeFitnessClassItem(entriesOf(offer)[0]);

export const getFitnessClassesFromOffer = (offer: MaybeOffer): FitnessClassItem[] =>
  entriesOf(offer).flatMap((entry) => normalizeFitnessClassItem(entry) ?? []);

/** The first entry that starts at `time` decides; without one, the entry at the index of the studio's slot does. */
export function getFitnessClassByStartDateTime(offer: MaybeOffer, time: string): FitnessClassItem | undefined {
  const entries = entriesOf(offer);
  const match = entries.find((entry) => timeKeyOf(entry) === time);
  if (match) return normalizeFitnessClassItem(match);

  const slots = offer?.categoryDetails?.availableTimes;
  if (!Array.isArray(slots)) return undefined;
  return normalizeFitnessClassItem(entries[slots.findIndex((slot) => slot?.time === time)]);
}

const isFull = (item?: FitnessClassItem) =>
  item?.canBook === false || (item?.availableSpots === 0 && !item.availableVelloraSpots);

/** Without the times of classes that are known to be full. */
export const freeClassSlotsOf = <Slot extends { time: string }>(offer: MaybeOffer, slots: readonly Slot[]) =>
  slots.filter(({ time }) => !isFull(getFitnessClassByStartDateTime(offer, time)));

export function buildFitnessStudioSlotPressInput(
  offer: MaybeOffer,
  slot: FitnessStudioSlotPressInput,
  fallbackClass?: MaybeEntry,
): FitnessStudioSlotPressInput {
  const { time } = slot;
  const matched = getFitnessClassByStartDateTime(offer, time);
  // When the offer lists classes, a fallback with another start is a different class and must not be booked instead.
  const fallbackStart = fallbackClass?.startDateTime ?? timeKeyOf(fallbackClass);
  const fallback = entriesOf(offer).length === 0 || fallbackStart === time ? fallbackClass : undefined;
  return {
    time,
    zelkClassId: slot.zelkClassId ?? matched?.zelkClassId ?? classIdOf(fallback) ?? undefined,
    brand: slot.brand ?? matched?.brand ?? brandOf(fallback) ?? undefined,
  };
}

/** The class to book for a pressed slot. The slot's own ids win over the offer's. */
export function resolveFitnessClassForStudioSlotPress(
  offer: MaybeOffer,
  { time, zelkClassId, brand }: FitnessStudioSlotPressInput,
): FitnessClassItem | undefined {
  const matched = getFitnessClassByStartDateTime(offer, time);
  if (!zelkClassId || !brand) return matched;
  return { ...(matched ?? { canBook: true }), zelkClassId, brand, startDateTime: time };
}

/** "Book 7:05 AM", in the studio's zone. */
export const appendDateTime = (prefix: string, time: string, timeZone?: string | null): string =>
  `${prefix} ${parseInTimezone(time, timeZone || EASTERN_TIMEZONE).format('h:mm A')}`;
