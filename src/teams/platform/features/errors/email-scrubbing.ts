import type { CrashEvent } from '@platform/crash-reporting/types';

const MARKS: [RegExp, string][] = [
  [/[\w.!#$%&'*+/=?^`{|}~-]+@[\w-]+(?:\.[\w-]+)+/g, '[email]'],
  [/\beyJ[\w-]+(?:\.[\w-]*)*/g, '[token]'],
  [/\b(Bearer\s+|[\w-]*(?:token|secret|cookie|-rt)["']?\s*[=:]\s*["']?)[\w.~+/%=-]{8,}/gi, '$1[token]'],
  // Phone, card and account numbers, also in groups. Dates stay, and so do ids that mix digits and letters.
  [/(?<![\w-])(?!\d{4}-\d\d-\d\d)[+(]*\d(?:[ ().-]{0,2}\d){8,}(?![\w-])/g, '[number]'],
];
const MOST_DEPTH = 12;

export const scrubText = (text: string) => MARKS.reduce((rest, [pattern, mark]) => rest.replace(pattern, mark), text);

function scrub<T>(value: T, depth = 0): T {
  if (typeof value === 'string') return scrubText(value) as T;
  if (typeof value !== 'object' || value === null) return value;
  // What lies deeper than reports do can't be checked, so it isn't sent.
  if (depth > MOST_DEPTH) return undefined as T;
  if (Array.isArray(value)) return value.map((item) => scrub(item, depth + 1)) as T;
  return Object.fromEntries(Object.entries(value).map(([key, item]) => [key, scrub(item, depth + 1)])) as T;
}

/** Takes e-mail addresses, tokens and long numbers out of a report, in place. */
export function scrubEmailFromEvent(event: CrashEvent): void {
  if (event.user) {
    delete event.user.email;
    delete event.user.username;
  }
  if (typeof event.message === 'string') event.message = scrubText(event.message);
  if (event.transaction) event.transaction = scrubText(event.transaction);
  event.tags = scrub(event.tags);
  event.extra = scrub(event.extra);
  event.contexts = scrub(event.contexts);
  event.request = scrub(event.request);
  event.breadcrumbs = scrub(event.breadcrumbs);
  for (const exception of event.exception?.values ?? []) {
    if (exception.value) exception.value = scrubText(exception.value);
  }
}

/** What stays of a report whose texts could not be cleaned. */
export function withoutTexts(event: CrashEvent): CrashEvent {
  const types = event.exception?.values?.map(({ type, mechanism }) => ({ type, mechanism }));
  return {
    event_id: event.event_id,
    level: event.level,
    user: event.user?.id ? { id: event.user.id } : undefined,
    exception: types && { values: types },
  };
}
