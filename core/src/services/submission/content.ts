import { isRecord } from '@core/services/utilities/is-record';

const withSortedKeys = (_: string, value: unknown) =>
  isRecord(value) && !Array.isArray(value)
    ? Object.fromEntries(Object.entries(value).sort(([one], [other]) => (one < other ? -1 : 1)))
    : value;

const serialize = (content: unknown) => JSON.stringify(content, withSortedKeys) ?? '';

export const hasSameContent = (one: unknown, other: unknown) => serialize(one) === serialize(other);

/**
 * For a form whose save replaces a whole record: what the member has changed in it, over what is stored by now. Another device
 * may have changed the rest since the form began.
 */
export function mergeEdits<Values extends object>(stored: Values, shown: Values, values: Values): Values {
  const isEdited = ([name, value]: [string, unknown]) => !hasSameContent(value, shown[name as keyof Values]);
  return { ...stored, ...Object.fromEntries(Object.entries(values).filter(isEdited)) };
}

/** Tells contents apart without storing them. */
export function hashContent(content: unknown): string {
  let [low, high] = [0x811c9dc5, 0x1b873593];
  for (const character of serialize(content)) {
    const code = character.codePointAt(0) as number;
    low = Math.imul(low ^ code, 0x01000193);
    high = Math.imul(high ^ code, 0x85ebca6b);
  }
  return `${(low >>> 0).toString(36)}.${(high >>> 0).toString(36)}`;
}
