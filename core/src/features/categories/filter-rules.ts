import { DiningBenefitKey, ZelkCategory } from '@core/features/placements/types';
import { type CalendarDate, toCalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { parseInTimezone } from '@core/services/time/date-time';
import { isRecord } from '@core/services/utilities/is-record';
import { addDays } from 'date-fns/addDays';
import { addHours } from 'date-fns/addHours';
import type { CategoryFilters, DynamicFilterDefinition, FilterRecord, SheetValues } from './types';

export const isSameValue = (a: unknown, b: unknown) => JSON.stringify(a) === JSON.stringify(b);

export const toTexts = (value: unknown): string[] => (Array.isArray(value) ? value.map(String) : []);

const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);
const recordOf = (value: unknown): FilterRecord => (isRecord(value) ? value : {});

const nonEmpty = <Item>(list?: Item[] | null) => (Array.isArray(list) && list.length > 0 ? list : undefined);

export const CATEGORY_RECORD_KEYS = ['diningFilters', 'fitnessFilters', 'experienceFilters'] as const;

/** Every record that a search may change: the chosen chips may also imply campaigns. */
export const SEARCHED_RECORD_KEYS = [...CATEGORY_RECORD_KEYS, 'campaignFilters'] as const;

/** The sheet value that holds the campaigns which the chosen chips imply. */
export const CAMPAIGN_IDS_KEY = 'campaignFilters.campaignIds';

const { HAS_MOBILE_CHECKOUT } = DiningBenefitKey;
const TIME_WINDOW_HOURS = 5;

/** Where each category's record keeps the time that the member wants. */
const TIME_FIELDS: Partial<Record<ZelkCategory, [section: (typeof CATEGORY_RECORD_KEYS)[number], field: string]>> = {
  DINING: ['diningFilters', 'reservationTime'],
  FITNESS: ['fitnessFilters', 'classTime'],
  EXPERIENCES: ['experienceFilters', 'timeAvailability'],
};

export const isSelect = ({ controlType }: DynamicFilterDefinition) =>
  controlType === 'singleSelect' || controlType === 'multiSelect';

export const isPartySize = ({ key }: DynamicFilterDefinition) => /(^|\.)(guests|partySize)$/.test(key);

export const groupOf = ({ groupKey }: DynamicFilterDefinition) => groupKey || 'other';

export function getFilterDefaultValue(definition: DynamicFilterDefinition): unknown {
  const { controlType, defaultValue, constraints } = definition;
  if (controlType === 'toggle') return defaultValue === true;
  if (isSelect(definition)) return toTexts(defaultValue);
  if (controlType === 'counter') return constraints?.min ?? (typeof defaultValue === 'number' ? defaultValue : 1);
  return defaultValue ?? null;
}

/** A party has no size until the member chooses one: "1 guest" would be taken for a wish. */
const startValueOf = (definition: DynamicFilterDefinition) =>
  isPartySize(definition) ? undefined : getFilterDefaultValue(definition);

export function categoryFiltersRecordForCompute(
  filters: CategoryFilters | null | undefined,
  category: ZelkCategory,
): FilterRecord | undefined {
  if (!filters) return undefined;
  if (category === ZelkCategory.DINING) return filters.diningFilters;
  if (category === ZelkCategory.FITNESS) return filters.fitnessFilters;
  if (category !== ZelkCategory.VELLORA) return filters.experienceFilters;
  const chipIds = nonEmpty(filters.campaignFilters?.campaignIds);
  const fields = Object.entries({
    campaignCategory: nonEmpty(filters.campaignCategory),
    campaignFilters: chipIds && { campaignIds: chipIds },
    campaignIds: nonEmpty(filters.campaignIds),
  }).filter(([, value]) => value);
  return fields.length > 0 ? Object.fromEntries(fields) : undefined;
}

function readField(record: FilterRecord, key: string): unknown {
  const [first = '', second, ...more] = key.split('.');
  const value = record[first];
  if (more.length > 0) return undefined;
  if (second !== undefined) return isRecord(value) ? value[second] : undefined;
  if (key !== 'benefits' || record.hasMobileCheckout !== true) return value;
  return [...new Set([...toTexts(value), HAS_MOBILE_CHECKOUT])];
}

/** The sheet values that show the committed filters; the defaults without any. */
export function computeCommittedDynamicFilterValues(
  filters: CategoryFilters | null | undefined,
  definitions: readonly DynamicFilterDefinition[],
  category: ZelkCategory,
): SheetValues {
  const record = categoryFiltersRecordForCompute(filters, category);
  const values: SheetValues = {};
  for (const definition of definitions) {
    const value = (record && readField(record, definition.key)) ?? startValueOf(definition);
    values[definition.key] = isSelect(definition) && Array.isArray(value) ? toTexts(value) : value;
  }
  const campaignIds = nonEmpty(filters?.campaignFilters?.campaignIds);
  if (campaignIds) values[CAMPAIGN_IDS_KEY] = toTexts(campaignIds);
  return values;
}

/** The controls that the filters have moved off their defaults. */
export function getActiveDefinitions(
  filters: CategoryFilters | null | undefined,
  definitions: readonly DynamicFilterDefinition[],
  category: ZelkCategory,
) {
  const values = computeCommittedDynamicFilterValues(filters, definitions, category);
  return definitions.filter((definition) => !isSameValue(values[definition.key], startValueOf(definition)));
}

/** The groups that a date, time and party-size chip opens the sheet on. */
export function getDateTimeHandoffGroupKeys(definitions: readonly DynamicFilterDefinition[] = []): string[] {
  const timed = definitions.filter(({ controlType }) => controlType === 'counter' || controlType === 'dateTimeRange');
  return [...new Set([...timed, ...definitions.filter(isPartySize)].map(groupOf))];
}

export function collectCampaignIdsFromChipFilterSelections(
  values: SheetValues,
  definitions: readonly DynamicFilterDefinition[],
): string[] {
  const chosen = definitions.flatMap(({ key, options = [] }) =>
    options.filter((option) => toTexts(values[key]).includes(String(option.key))),
  );
  return [...new Set(chosen.flatMap(({ campaignIds }) => toTexts(campaignIds)))];
}

/** The sheet values after a press on one chip of a select control. */
export function toggleChip(
  values: SheetValues,
  definitions: readonly DynamicFilterDefinition[],
  { key, controlType }: DynamicFilterDefinition,
  option: string | number,
): SheetValues {
  const value = String(option);
  const selection = toTexts(values[key]);
  const others = controlType === 'singleSelect' ? [] : selection.filter((other) => other !== value);
  const { [CAMPAIGN_IDS_KEY]: _previous, ...rest } = values;
  const next = { ...rest, [key]: selection.includes(value) ? others : [...others, value] };
  const campaignIds = collectCampaignIdsFromChipFilterSelections(next, definitions);
  return campaignIds.length > 0 ? { ...next, [CAMPAIGN_IDS_KEY]: campaignIds } : next;
}

/** Keys of more than two parts are dropped. */
function withField(record: FilterRecord, [key, value]: [string, unknown]): FilterRecord {
  const [first = '', second, ...more] = key.split('.');
  if (more.length > 0) return record;
  if (second === undefined) return { ...record, [first]: value };
  const parent = record[first];
  return { ...record, [first]: { ...(isRecord(parent) && parent), [second]: value } };
}

/** "availability.partySize" becomes a field of `availability`. Values that no definition describes are dropped. */
export const transformDynamicFiltersToNested = (values: SheetValues, definitions: readonly DynamicFilterDefinition[]) =>
  Object.entries(values)
    .filter(([key]) => key === CAMPAIGN_IDS_KEY || definitions.some((definition) => definition.key === key))
    .reduce(withField, {});

export const isControlEnabled = ({ enabledWhen }: DynamicFilterDefinition, read: (key: string) => unknown) =>
  !enabledWhen || [read(enabledWhen.key)].flat().includes(enabledWhen.equals);

export const applyDisabledValuesForEnabledWhen = (
  nested: FilterRecord,
  definitions: readonly DynamicFilterDefinition[],
  read: (key: string) => unknown,
) =>
  definitions
    .filter((definition) => !isControlEnabled(definition, read))
    .reduce((record, { key, disabledValue = null }) => withField(record, [key, disabledValue]), nested);

export const splitTopLevelCampaignFilters = ({ campaignFilters, ...categoryFieldRest }: FilterRecord) => ({
  categoryFieldRest,
  campaignFilters: isRecord(campaignFilters) ? { campaignIds: toTexts(campaignFilters.campaignIds) } : undefined,
});

/** Fitness filters land in `diningFilters` too. */
export function mapFiltersToCategoryState(category: ZelkCategory, flatFilters: FilterRecord): CategoryFilters {
  const nested = Object.entries(flatFilters)
    .map(([key, value]): [string, unknown] => [key, Array.isArray(value) && value.length === 0 ? null : value])
    .reduce(withField, {});
  return category === ZelkCategory.EXPERIENCES ? { experienceFilters: nested } : { diningFilters: nested };
}

export interface SheetSetup {
  category: ZelkCategory;
  definitions: readonly DynamicFilterDefinition[];
  initialFilters?: CategoryFilters | null;
  /** What Clear goes back to; the defaults without it. */
  filtersClearBaseline?: CategoryFilters | null;
  /** Shows, and clears, only these groups. */
  focusedGroupKeys?: readonly string[];
}

/** What the member edits. Nothing of it reaches the listing before Apply. */
export interface SheetDraft {
  values: SheetValues;
  /** When the table, class or experience should be; null for any time. */
  dateTime: Date | null;
}

export const getShownDefinitions = ({ definitions, focusedGroupKeys }: SheetSetup) =>
  focusedGroupKeys?.length ? definitions.filter((one) => focusedGroupKeys.includes(groupOf(one))) : definitions;

const showsDateTime = (setup: SheetSetup) =>
  takesTime(setup.category) && getShownDefinitions(setup).some(({ controlType }) => controlType === 'dateTimeRange');

/** Whether the filters of this category can hold a time. */
export const takesTime = (category: ZelkCategory) => category in TIME_FIELDS;

/** The same filters without the times that are over: a tab stays open longer than the evening that it was asked about. */
export function withoutPastTimes(filters: CategoryFilters | null, now: number): CategoryFilters | null {
  for (const [section, field] of Object.values(TIME_FIELDS)) {
    const { [field]: range, ...rest } = filters?.[section] ?? {};
    const isOver = Date.parse(String(recordOf(range).endDateTime)) <= now;
    if (isOver) return withoutPastTimes({ ...filters, [section]: rest }, now);
  }
  return filters;
}

/**
 * The fitness listing's day as a filter: in the studios' zone, or the device's while that is unknown. A time that was
 * chosen in the sheet says it already, and a past day is over.
 */
export function getFitnessDayFilters(
  filters: CategoryFilters | null | undefined,
  day: CalendarDate | null,
  today: CalendarDate,
  zone?: string,
): CategoryFilters | undefined {
  if (!day || day < today || getChosenTime(filters, ZelkCategory.FITNESS)) return undefined;
  const start = zone ? parseInTimezone(day, zone) : toLocalDay(day);
  const classTime = { startDateTime: start.toISOString(), endDateTime: addDays(start, 1).toISOString() };
  return { fitnessFilters: { classTime } };
}

/** The time that the filters ask for. */
export function getChosenTime(filters: CategoryFilters | null | undefined, category: ZelkCategory): Date | null {
  const [section, field] = TIME_FIELDS[category] ?? [];
  const range = section && field && filters?.[section]?.[field];
  const start = new Date(isRecord(range) ? String(range.startDateTime) : Number.NaN);
  return Number.isNaN(start.getTime()) ? null : start;
}

/** The day whose classes the fitness listing shows: that of a chosen time, else `day`. */
export function getClassDay(filters: CategoryFilters | null | undefined, day: CalendarDate | null) {
  const time = getChosenTime(filters, ZelkCategory.FITNESS);
  return time ? toCalendarDate(time) : day;
}

export const createDraft = ({ initialFilters, definitions, category }: SheetSetup): SheetDraft => ({
  values: computeCommittedDynamicFilterValues(initialFilters, definitions, category),
  dateTime: getChosenTime(initialFilters, category),
});

/**
 * Apply keeps only what differs from these. Whatever it rebuilds instead of overlaying (the experiences' record, the
 * campaign ids) is compared with the defaults, or a choice that the member didn't touch would be lost.
 */
function getComparisonValues({ initialFilters, definitions, category }: SheetSetup): SheetValues {
  const from = category === ZelkCategory.EXPERIENCES ? null : initialFilters;
  const { [CAMPAIGN_IDS_KEY]: _ids, ...values } = computeCommittedDynamicFilterValues(from, definitions, category);
  return values;
}

export function clearDraft(draft: SheetDraft, setup: SheetSetup): SheetDraft {
  const { category, definitions, initialFilters, filtersClearBaseline } = setup;
  if (!setup.focusedGroupKeys?.length) {
    return {
      values: computeCommittedDynamicFilterValues(filtersClearBaseline, definitions, category),
      dateTime: getChosenTime(filtersClearBaseline ?? initialFilters, category),
    };
  }
  const comparison = getComparisonValues(setup);
  const restored = getShownDefinitions(setup).map(({ key }) => [key, comparison[key]]);
  return {
    values: { ...draft.values, ...Object.fromEntries(restored) },
    dateTime: showsDateTime(setup) ? getChosenTime(initialFilters, category) : draft.dateTime,
  };
}

/** The time as the category's record holds it, unless the member left it as it was. */
function timeField({ dateTime }: SheetDraft, setup: SheetSetup): FilterRecord {
  const { category, initialFilters } = setup;
  const [section, field] = TIME_FIELDS[category] ?? [];
  if (!section || !field || !showsDateTime(setup)) return {};
  if (isSameValue(dateTime, getChosenTime(initialFilters, category))) {
    // The experiences' record is rebuilt, so it would lose the time.
    return category === ZelkCategory.EXPERIENCES ? { [field]: initialFilters?.[section]?.[field] } : {};
  }
  const range = dateTime && {
    startDateTime: dateTime.toISOString(),
    endDateTime: addHours(dateTime, TIME_WINDOW_HOURS).toISOString(),
  };
  return { [field]: range ?? undefined };
}

function diningFields({ values }: SheetDraft): FilterRecord {
  const benefits = toTexts(values.benefits);
  return {
    hasMobileCheckout: benefits.includes(HAS_MOBILE_CHECKOUT),
    benefits: nonEmpty(benefits.filter((benefit) => benefit !== HAS_MOBILE_CHECKOUT)),
  };
}

/** Two controls may share a sub-record, such as `availability`, of which only the changed field is in `changes`. */
const overlay = (record: FilterRecord | undefined, changes: FilterRecord): FilterRecord => ({
  ...record,
  ...Object.fromEntries(
    Object.entries(changes).map(([key, value]) => [
      key,
      isRecord(value) ? { ...recordOf(record?.[key]), ...value } : value,
    ]),
  ),
});

/** The filters that Apply commits. */
export function applyDraft(draft: SheetDraft, setup: SheetSetup): CategoryFilters {
  const { values } = draft;
  const { category, definitions } = setup;
  const comparison = getComparisonValues(setup);
  const changed = Object.entries(values).filter(([key, value]) => !isSameValue(value, comparison[key]));
  const nested = transformDynamicFiltersToNested(Object.fromEntries(changed), definitions);
  const split = splitTopLevelCampaignFilters(
    applyDisabledValuesForEnabledWhen(nested, definitions, (key) => values[key]),
  );
  const rest = split.categoryFieldRest;
  const campaignIds = nonEmpty(split.campaignFilters?.campaignIds);
  const campaignFilters = campaignIds && { campaignIds };
  const initial = { ...setup.initialFilters };

  switch (category) {
    case ZelkCategory.DINING: {
      const diningFilters = {
        ...overlay(initial.diningFilters, rest),
        ...timeField(draft, setup),
        ...diningFields(draft),
      };
      return { ...initial, diningFilters, campaignFilters };
    }
    case ZelkCategory.EXPERIENCES:
      return { ...initial, experienceFilters: { ...rest, ...timeField(draft, setup) }, campaignFilters };
    case ZelkCategory.FITNESS:
      return { ...initial, fitnessFilters: { ...overlay(initial.fitnessFilters, rest), ...timeField(draft, setup) } };
    case ZelkCategory.VELLORA:
      return { ...initial, campaignIds, campaignCategory: values.campaignCategory as string[] | undefined };
    default:
      return initial;
  }
}

/** `target` with whatever differs between the other two. Of a list, that is what was added or taken out. */
export function carryChanges(target: unknown, before: unknown, after: unknown): unknown {
  if (isSameValue(before, after)) return target;
  if (Array.isArray(before) || Array.isArray(after)) {
    const added = listOf(after).filter((entry) => !listOf(before).includes(entry));
    const removed = listOf(before).filter((entry) => !listOf(after).includes(entry));
    return nonEmpty([...new Set([...listOf(target), ...added])].filter((entry) => !removed.includes(entry)));
  }
  if (!isRecord(after)) return after;
  const [own, old] = [recordOf(target), recordOf(before)];
  const fields = Object.keys({ ...old, ...after });
  return { ...own, ...Object.fromEntries(fields.map((key) => [key, carryChanges(own[key], old[key], after[key])])) };
}

export const GUEST_OVERFLOW = 12;

export function getGuestCountChips(min: number, apiMax: number) {
  const hasOverflow = min < GUEST_OVERFLOW;
  const last = hasOverflow ? Math.min(apiMax, GUEST_OVERFLOW) : apiMax;
  return Array.from({ length: Math.max(0, last - min + 1) }, (_, offset) => {
    const value = min + offset;
    const isOverflow = hasOverflow && value === GUEST_OVERFLOW;
    return { value, isOverflow, label: isOverflow ? `${value}+` : String(value) };
  });
}
