/*
 * Checks the rules that turn committed category filters into editable sheet values and back again.
 * Shared control definitions feed a setup. A draft opens from that setup, takes a test's edits,
 * and Apply turns it into filters that are compared with the expected record. Clear, chip presses,
 * the fitness day, hand-off groups, guest chips and nesting are checked by calling their functions
 * directly. The assertions mostly use toEqual, which ignores undefined fields, so a field that
 * Apply sets to undefined counts as taken off.
 */
import type { ZelkCategory } from '@core/features/placements/types';
import type { CalendarDate } from '@core/services/time/calendar-date';
import {
  applyDraft,
  CAMPAIGN_IDS_KEY,
  clearDraft,
  computeCommittedDynamicFilterValues,
  createDraft,
  getChosenTime,
  getDateTimeHandoffGroupKeys,
  getFilterDefaultValue,
  getFitnessDayFilters,
  getGuestCountChips,
  mapFiltersToCategoryState,
  type SheetSetup,
  toggleChip,
} from './filter-rules';
import type { CategoryFilters, DynamicFilterDefinition } from './types';

/**
 * The key marks this as a party size, so it starts undefined in a sheet despite its minimum of 1.
 */
const party = { key: 'availability.partySize', controlType: 'counter', constraints: { min: 1 }, groupKey: 'visit' };
const time = { key: 'reservationTime', controlType: 'dateTimeRange', groupKey: 'when' };
const benefits = { key: 'benefits', controlType: 'multiSelect' };
const openNow = { key: 'openNow', controlType: 'toggle' };
/**
 * The option key and campaign id are numbers on purpose: sheet values hold them as the texts '1'
 * and '7'.
 */
const event = {
  key: 'event',
  controlType: 'singleSelect',
  options: [{ key: 1, displayName: 'Week', campaignIds: [7] }],
};
const definitions: DynamicFilterDefinition[] = [party, time, benefits, openNow, event];

/**
 * Exactly five hours, the window that Apply adds to a chosen time; another length would fail the
 * tests that commit a new time.
 */
const SEVEN_PM = { startDateTime: '2026-03-01T19:00:00.000Z', endDateTime: '2026-03-02T00:00:00.000Z' };

/**
 * With no focused groups, all definitions count as shown. That includes the time control, without
 * which Apply would ignore the draft's time.
 */
const setupOf = (category: ZelkCategory, initialFilters?: CategoryFilters): SheetSetup => ({
  category,
  definitions,
  initialFilters,
});

/**
 * `values` is merged into the opened draft key by key, while `change` replaces whole draft fields
 * such as `dateTime`.
 */
function apply(setup: SheetSetup, values = {}, change = {}) {
  const draft = createDraft(setup);
  return applyDraft({ ...draft, values: { ...draft.values, ...values }, ...change }, setup);
}

// A counter's minimum beats its default, so 2 wins over 4. Defaults of the wrong type are not
// converted: the text '4' gives 1 and the text 'true' gives false.
test.each([
  [{ controlType: 'counter', constraints: { min: 2 }, defaultValue: 4 }, 2],
  [{ controlType: 'counter', defaultValue: '4' }, 1],
  [{ controlType: 'toggle', defaultValue: 'true' }, false],
  [{ controlType: 'singleSelect', defaultValue: [3] }, ['3']],
  [{ controlType: 'slider' }, null],
])('%j starts at %j', (definition, value) => {
  expect(getFilterDefaultValue({ key: 'a', ...definition })).toEqual(value);
});

test('committed filters come back as control values, except below the second level', () => {
  // Three key parts are more than the reader follows, so the toggle falls back to false although
  // the record holds true.
  const deep = { key: 'a.b.c', controlType: 'toggle' };
  const diningFilters = { availability: { partySize: 4 }, hasMobileCheckout: true, event: [1], a: { b: { c: true } } };
  expect(computeCommittedDynamicFilterValues({ diningFilters }, [party, benefits, event, deep], 'DINING')).toEqual({
    'availability.partySize': 4,
    benefits: ['HAS_MOBILE_CHECKOUT'],
    event: ['1'],
    'a.b.c': false,
  });
});

test('a chip toggles its option, and the campaign ids follow', () => {
  // A single select drops '2' before adding '1', and the ids are then collected again from the
  // options now chosen.
  const chosen = toggleChip({ event: ['2'] }, definitions, event, 1);
  expect(chosen).toEqual({ event: ['1'], [CAMPAIGN_IDS_KEY]: ['7'] });
  // With no campaigns left the key disappears instead of holding an empty list.
  expect(toggleChip(chosen, definitions, event, 1)).toEqual({ event: [] });
  expect(toggleChip({ benefits: ['A'] }, definitions, benefits, 'B')).toEqual({ benefits: ['A', 'B'] });
});

test.each<[string, string | null, CategoryFilters | null, boolean]>([
  ['no day', null, null, false],
  ['today', '2026-03-01', null, true],
  ['a later day', '2026-03-04', null, true],
  ['a day that is over', '2026-02-28', null, false],
  ['a day beside a time of the sheet', '2026-03-04', { fitnessFilters: { classTime: SEVEN_PM } }, false],
])('the classes of %s', (_, day, filters, isLimited) => {
  // Without a zone the window starts at the device's local midnight, so only the presence of a
  // limit is checked, not its times.
  const limit = getFitnessDayFilters(filters, day as CalendarDate | null, '2026-03-01' as CalendarDate);
  expect(limit !== undefined).toBe(isLimited);
});

describe('Apply', () => {
  const campaignFilters = { campaignIds: ['7'] };

  test.each<[ZelkCategory, CategoryFilters]>([
    [
      'DINING',
      { diningFilters: { hasMobileCheckout: true, benefits: ['A'], reservationTime: SEVEN_PM }, campaignFilters },
    ],
    [
      'EXPERIENCES',
      { experienceFilters: { openNow: true, event: ['1'], timeAvailability: SEVEN_PM }, campaignFilters },
    ],
    [
      'FITNESS',
      {
        fitnessFilters: { openNow: true, classTime: SEVEN_PM },
        categoryOverrides: { FITNESS: { vectorString: 'hot' } },
      },
    ],
  ])('loses nothing that the member left untouched in %s', (category, filters) => {
    // Experiences are rebuilt from what differs from the defaults, and their untouched time is
    // copied over; dining and fitness lay changes over the committed record.
    expect(apply(setupOf(category, filters))).toEqual(filters);
  });

  test('commits a party, a five-hour window and mobile checkout as its own flag', () => {
    const values = { 'availability.partySize': 4, benefits: ['HAS_MOBILE_CHECKOUT'] };
    expect(apply(setupOf('DINING'), values, { dateTime: new Date(SEVEN_PM.startDateTime) })).toEqual({
      diningFilters: { availability: { partySize: 4 }, hasMobileCheckout: true, reservationTime: SEVEN_PM },
    });
  });

  test.each<[ZelkCategory, CategoryFilters, CategoryFilters]>([
    ['FITNESS', { fitnessFilters: { openNow: true } }, { fitnessFilters: { openNow: true, classTime: SEVEN_PM } }],
    ['EXPERIENCES', {}, { experienceFilters: { timeAvailability: SEVEN_PM } }],
  ])('keeps the time of %s where its requests carry it, and takes it off again', (category, filters, timed) => {
    const dateTime = new Date(SEVEN_PM.startDateTime);
    expect(apply(setupOf(category, filters), {}, { dateTime })).toEqual(timed);
    // A null time differs from the committed one, so Apply writes undefined over it; leaving the
    // field out would let the old fitness time survive.
    expect(getChosenTime(apply(setupOf(category, timed), {}, { dateTime: null }), category)).toBeNull();
  });

  test('keeps the rest of a record whose one field the member changed', () => {
    const terrace = { key: 'availability.isOutdoors', controlType: 'toggle' };
    const diningFilters = { availability: { partySize: 4, isOutdoors: true } };
    const setup = { ...setupOf('DINING', { diningFilters }), definitions: [party, terrace] };
    const availability = { partySize: 2, isOutdoors: true };
    // Only the party size differs from the committed values, so the change is { partySize: 2 }. It
    // has to be merged into `availability`, since replacing that would lose `isOutdoors`.
    expect(apply(setup, { [party.key]: 2 }).diningFilters).toMatchObject({ availability });
  });

  test('tells a party of one from a party of any size', () => {
    const availability = { partySize: 1 };
    // 1 differs from the undefined start and is committed. Were the minimum the start value, this
    // choice would look unchanged and vanish.
    expect(apply(setupOf('DINING'), { [party.key]: 1 }).diningFilters).toMatchObject({ availability });
    expect(apply(setupOf('DINING')).diningFilters).not.toHaveProperty('availability');
  });

  test('gives a control its disabled value while its rule fails', () => {
    const dependent = { ...party, enabledWhen: { key: 'openNow', equals: true } };
    const setup = { ...setupOf('FITNESS'), definitions: [dependent, openNow] };
    const partyWith = (isOpen: boolean) =>
      apply(setup, { [party.key]: 4, openNow: isOpen }).fitnessFilters?.availability;
    // The rule reads the draft's `openNow`, not the committed one. When it fails, the disabled
    // value, null by default, overwrites the chosen 4.
    expect([partyWith(true), partyWith(false)]).toEqual([{ partySize: 4 }, { partySize: null }]);
  });

  test('moves the member day’s campaigns to the top level', () => {
    const values = { [CAMPAIGN_IDS_KEY]: ['7'], campaignCategory: ['art'] };
    expect(apply(setupOf('VELLORA'), values)).toEqual({ campaignIds: ['7'], campaignCategory: ['art'] });
    // Only ids implied by chips are written to the top level, so committed top-level ids don't
    // carry over by themselves.
    expect(apply(setupOf('VELLORA', { campaignIds: ['7'] })).campaignIds).toBeUndefined();
  });
});

describe('Clear', () => {
  const diningFilters = { availability: { partySize: 4 }, openNow: true, reservationTime: SEVEN_PM };
  // The empty baseline matters: without one, Clear would take the time from the initial filters
  // and 7 PM would stay.
  const setup = { ...setupOf('DINING', { diningFilters }), filtersClearBaseline: {} };

  test('then Apply takes every committed filter off', () => {
    expect(applyDraft(clearDraft(createDraft(setup), setup), setup).diningFilters).toEqual({
      availability: {},
      openNow: false,
      hasMobileCheckout: false,
    });
  });

  test('in focus mode undoes only the focused group', () => {
    // The party returns to its committed 4. `openNow` keeps its edit, and so does the time,
    // because the 'visit' group has no time control.
    const edited = { values: { [party.key]: 8, openNow: false }, dateTime: null };
    expect(clearDraft(edited, { ...setup, focusedGroupKeys: ['visit'] })).toEqual({
      values: { [party.key]: 4, openNow: false },
      dateTime: null,
    });
  });
});

test('the hand-off groups are those of counters and times, then of party sizes', () => {
  const guests = { key: 'table.guests', controlType: 'singleSelect' };
  // `guests` comes first in the list but has no group and is no counter, so its 'other' follows
  // the timed groups; the second 'visit' is dropped as a duplicate.
  expect(getDateTimeHandoffGroupKeys([guests, ...definitions])).toEqual(['visit', 'when', 'other']);
});

// From 9 to 20 the chips stop at 12, which stands for any larger party. A minimum of 12 or more
// turns that cap off, so 12 is then a plain number, and a reversed range gives no chips.
test.each([
  [9, 20, '9 10 11 12+'],
  [4, 6, '4 5 6'],
  [12, 14, '12 13 14'],
  [14, 12, ''],
])('parties of %i to %i get the chips "%s"', (min, max, labels) => {
  expect(
    getGuestCountChips(min, max)
      .map(({ label }) => label)
      .join(' '),
  ).toBe(labels);
});

test('flat filters are nested in order', () => {
  // `a.b` comes after `a` and replaces its 1 with a record; in the opposite order the 1 would win.
  // The empty list becomes null, and the three-part key is dropped.
  expect(mapFiltersToCategoryState('FITNESS', { a: 1, 'a.b': 2, c: [], 'd.e.f': 3 })).toEqual({
    diningFilters: { a: { b: 2 }, c: null },
  });
});
