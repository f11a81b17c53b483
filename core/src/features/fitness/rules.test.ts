import { SOUL_CYCLE_ID } from './constants';
import {
  appendDateTime,
  buildFitnessStudioSlotPressInput,
  getFitnessClassByStartDateTime,
  getFitnessClassesFromOffer,
  getFitnessClassItemFromOffer,
  isSoulCycle,
  normalizeFitnessClassItem,
  resolveFitnessClassForStudioSlotPress,
} from './rules';
import type { RawFitnessClassItem } from './types';

const [SEVEN, EIGHT, NINE] = ['2026-03-01T07:00:00Z', '2026-03-01T08:00:00Z', '2026-03-01T09:00:00Z'];
const entry = (zelkClassId: string, startDateTime?: string) => ({ zelkClassId, brand: 'barrys', startDateTime });
const offerOf = (fitness?: RawFitnessClassItem | RawFitnessClassItem[], slots: string[] = []) => ({
  categoryDetails: { fitness, availableTimes: slots.map((time) => ({ time, available: true })) },
});

test.each<[string, RawFitnessClassItem, object | undefined]>([
  ['older names', { zelkClassId: null, classId: 'a', classType: 'y7' }, { zelkClassId: 'a', brand: 'y7' }],
  ['an empty id', { zelkClassId: '', classId: 'a', brand: 'y7' }, undefined],
  ['an empty brand', { zelkClassId: 'a', brand: '', classType: 'y7' }, undefined],
  ['both times', { ...entry('a', SEVEN), availableTimes: [{ time: EIGHT }] }, { startDateTime: EIGHT }],
  ['an empty first time', { ...entry('a', SEVEN), availableTimes: [{ time: '' }] }, { startDateTime: SEVEN }],
  ['no times', { ...entry('a', SEVEN), availableTimes: [] }, { startDateTime: SEVEN }],
])('normalizes an entry with %s', (_, raw, changes) => {
  expect(normalizeFitnessClassItem(raw)).toEqual(changes && { ...raw, ...changes });
});

test("an offer's classes come from one entry or a list, and only the first entry is its class", () => {
  expect(getFitnessClassesFromOffer(offerOf(entry('a')))).toEqual([entry('a')]);
  expect(getFitnessClassesFromOffer(offerOf())).toEqual([]);
  const offer = offerOf([entry(''), entry('b'), entry('c')]);
  expect(getFitnessClassesFromOffer(offer)).toEqual([entry('b'), entry('c')]);
  expect(getFitnessClassItemFromOffer(offer)).toBeUndefined();
});

test.each([
  ['its own time before the slot order', offerOf([entry('a', SEVEN), entry('b', NINE)], [NINE]), 'b'],
  ['nothing when the first match lacks ids', offerOf([entry('', NINE), entry('b', NINE)], [SEVEN, NINE]), undefined],
  ['the slot index', offerOf([entry(''), entry('b'), entry('c')], [SEVEN, EIGHT, NINE]), 'c'],
  ['nothing past the last entry', offerOf([entry('a'), entry('b')], [SEVEN, EIGHT, NINE]), undefined],
  ['nothing for an unknown time', offerOf([entry('a')], [SEVEN]), undefined],
])('finds a class by %s', (_, offer, id) => {
  expect(getFitnessClassByStartDateTime(offer, NINE)?.zelkClassId).toBe(id);
});

test.each([
  ["the slot's id first", offerOf(entry('a', NINE)), 'slot', entry('f', NINE), 'slot'],
  ['then the matched class', offerOf(entry('a', NINE)), undefined, entry('f', NINE), 'a'],
  ['a fallback at the same time', offerOf(entry('a', SEVEN)), undefined, entry('f', NINE), 'f'],
  ['no fallback at another time', offerOf(entry('a', SEVEN)), undefined, entry('f', SEVEN), undefined],
  ['any fallback without entries', offerOf(), undefined, entry('f', SEVEN), 'f'],
])('a slot press takes %s', (_, offer, zelkClassId, fallback, id) => {
  expect(buildFitnessStudioSlotPressInput(offer, { time: NINE, zelkClassId }, fallback)).toEqual({
    time: NINE,
    zelkClassId: id,
    brand: id && 'barrys',
  });
});

test('a slot press resolves to the matched class under its own ids, or to a bare bookable class', () => {
  const full = { ...entry('a'), canBook: false };
  const offer = offerOf(full, [NINE]);
  const ids = { zelkClassId: 'slot', brand: 'y7' };
  const resolve = resolveFitnessClassForStudioSlotPress;
  expect(resolve(offer, { time: NINE, zelkClassId: 'slot' })).toEqual(full);
  expect(resolve(offer, { time: NINE, ...ids })).toEqual({ ...ids, startDateTime: NINE, canBook: false });
  expect(resolve(offer, { time: SEVEN, ...ids })).toEqual({ ...ids, startDateTime: SEVEN, canBook: true });
  expect(resolve(offer, { time: SEVEN })).toBeUndefined();
});

test.each([
  ['2025-03-01T12:05:00Z', undefined, 'Book 7:05 AM'],
  ['2025-03-01T07:05:00', undefined, 'Book 7:05 AM'],
  ['2025-07-01T19:00:00Z', 'America/Los_Angeles', 'Book 12:00 PM'],
])('%s in %s reads "%s"', (time, zone, label) => {
  expect(appendDateTime('Book', time, zone)).toBe(label);
});

test('the cycling partner is known under both of its ids', () => {
  expect([SOUL_CYCLE_ID, 'SoulCycle-001', 'cyclebar', undefined].map(isSoulCycle)).toEqual([true, true, false, false]);
});
