/**
 * Schemas for the service's responses. An endpoint names one as `schema` in its request; a mismatch is reported and
 * the request fails with `INVALID_RESPONSE`. List only the fields that the app relies on: others pass through as is.
 *
 *   import * as s from '@core/services/network/schema';
 *   const ledgerSchema = s.object<Ledger>({ balance: s.number, dueDate: s.optional(s.string) });
 *
 * Not zod, because some endpoints load at start-up and Metro doesn't tree-shake.
 */

import { isKnownZone } from '../time/zone-offset';

/** Returns the value, with defaults filled in, or throws a `SchemaError`. */
export type Schema<T> = (value: unknown, path?: string) => T;

function kindOf(value: unknown): string {
  if (value === null) return 'null';
  return Array.isArray(value) ? 'array' : typeof value;
}

/** Names the field and the kind of value found, never the value: the message goes into crash reports. */
export class SchemaError extends Error {
  constructor(expected: string, value: unknown, path = '') {
    super(`Expected ${expected} at response${path}, got ${kindOf(value)}`);
    this.name = 'SchemaError';
  }
}

/** A schema for whatever passes `test`. */
export const custom =
  <T>(expected: string, test: (value: unknown) => boolean): Schema<T> =>
  (value, path) => {
    if (!test(value)) throw new SchemaError(expected, value, path);
    return value as T;
  };

const text = custom<string>('a string', (value) => typeof value === 'string');
const finite = custom<number>('a number', Number.isFinite);

/** Services write ids both ways, so a number becomes text. */
export const string: Schema<string> = (value, path) => text(Number.isFinite(value) ? String(value) : value, path);

/** A numeric text, such as "2140.00", becomes a number. */
export const number: Schema<number> = (value, path) => {
  const isText = typeof value === 'string' && value.trim() !== '';
  return finite(isText && Number.isFinite(Number(value)) ? Number(value) : value, path);
};

export const boolean = custom<boolean>('a boolean', (value) => typeof value === 'boolean');

/** A string that `Date` can parse: a calendar date or an instant. */
export const dateString = custom<string>(
  'a date',
  (value) => typeof value === 'string' && !Number.isNaN(Date.parse(value)),
);

/** Reading a time in a zone that the device doesn't know throws. Use it in `dispensable`, with a zone to fall back to. */
export const timeZone = custom<string>('a time zone', isKnownZone);

/** For a closed set only. Where the service may add values, use `openEnum` or `string`. */
export const oneOf = <const T extends string | number | boolean>(...allowed: T[]) =>
  custom<T>(allowed.join(' or '), (value) => allowed.includes(value as T));

/** Missing or `null` becomes `fallback`; any other mismatch still fails. */
export const withDefault =
  <T, const Fallback = T>(schema: Schema<T>, fallback: Fallback): Schema<T | Fallback> =>
  (value, path) =>
    value === undefined || value === null ? fallback : schema(value, path);

/** Missing or `null` becomes `undefined`. */
export const optional = <T>(schema: Schema<T>): Schema<T | undefined> => withDefault(schema, undefined);

/** Missing or `null` becomes `null`. */
export const nullable = <T>(schema: Schema<T>): Schema<T | null> => withDefault(schema, null);

/** The first schema that matches. */
export const either =
  <A, B>(first: Schema<A>, second: Schema<B>): Schema<A | B> =>
  (value, path) => {
    try {
      return first(value, path);
    } catch {
      return second(value, path);
    }
  };

/** Any mismatch becomes `fallback`, unreported. Never for a balance, a price or an outcome. */
export const orElse = <T, const Fallback = T>(schema: Schema<T>, fallback: Fallback): Schema<T | Fallback> =>
  either(schema, () => fallback);

/**
 * For entries that are added up, such as charges, and for look-ups of a lost payment, where a missing entry would mean
 * that nothing was paid: one bad entry fails them all. For the rest see `list`.
 */
export const array =
  <T>(item: Schema<T>): Schema<T[]> =>
  (value, path = '') => {
    if (!Array.isArray(value)) throw new SchemaError('an array', value, path);
    return value.map((entry) => item(entry, `${path}[]`));
  };

let mismatches: SchemaError[] = [];
let leftOut = 0;

/** Grows whenever `list` leaves an entry out: what the list lacks then may exist all the same. */
export const countLeftOut = () => leftOut;

/** What `item` reads, or nothing; a mismatch is reported by `readResponse`. */
const orNothing =
  <T>(item: Schema<T>): Schema<[T] | []> =>
  (value, path) => {
    try {
      return [item(value, path)];
    } catch (mismatch) {
      if (!(mismatch instanceof SchemaError)) throw mismatch;
      mismatches.push(mismatch);
      leftOut += 1;
      return [];
    }
  };

/** For entries that stand alone, such as cards or bookings: a bad one is left out, and reported by `readResponse`. */
export const list =
  <T>(item: Schema<T>): Schema<T[]> =>
  (value, path) =>
    array(orNothing(item))(value, path).flat(1) as T[];

/** For a part that its record is still of use without, such as a booking's flights: a bad one is left out and reported. */
export const dispensable =
  <T>(part: Schema<T>): Schema<T | undefined> =>
  (value, path) =>
    value === undefined || value === null ? undefined : orNothing(part)(value, path)[0];

/** For a set that the service may add to: an unknown value passes and is reported, so screens need a default for it. */
export const openEnum =
  (...known: string[]): Schema<string> =>
  (value, path) => {
    const found = string(value, path);
    if (!known.includes(found)) mismatches.push(new SchemaError(known.join(' or '), value, path));
    return found;
  };

/** An empty list, or a record of nothing but empty lists. */
const isEmptyAnswer = (answer: unknown): boolean =>
  Array.isArray(answer)
    ? answer.length === 0
    : kindOf(answer) === 'object' &&
      Object.values(answer as object).every((part) => Array.isArray(part) && !part.length);

/**
 * Checks a whole response. `report` gets the first mismatch that didn't fail it: a left-out entry, an unknown value.
 * A response of which no entry can be read fails, because "You have no bookings" would be untrue.
 */
export function readResponse<T>(schema: Schema<T>, response: unknown, report: (mismatch: SchemaError) => void): T {
  mismatches = [];
  const before = leftOut;
  const answer = schema(response);
  const [mismatch] = mismatches;
  if (mismatch && leftOut > before && isEmptyAnswer(answer)) throw mismatch;
  if (mismatch) report(mismatch);
  return answer;
}

/**
 * For a list among other fields, such as a page of a longer one. It fails if none of its entries can be read, and adds how
 * many the service sent under `key`: a pager compares that with its limit, because some may have been left out.
 */
export const counted =
  <T extends object>(key: keyof T & string, page: Schema<T>): Schema<T & { sentCount: number }> =>
  (value, path) => {
    const answer = page(value, path);
    const sent = (value as Record<string, unknown>)[key];
    const sentCount = Array.isArray(sent) ? sent.length : 0;
    if (sentCount > 0 && isEmptyAnswer(answer[key])) throw mismatches[0];
    return { ...answer, sentCount };
  };

const anyObject = custom<Record<string, unknown>>('an object', (value) => kindOf(value) === 'object');

/** An object with arbitrary keys. */
export const record =
  <T>(item: Schema<T>): Schema<Record<string, T>> =>
  (value, path = '') =>
    Object.fromEntries(Object.entries(anyObject(value, path)).map(([key, entry]) => [key, item(entry, `${path}.*`)]));

/** Lets `string` and `number` stand for enums and for branded types such as `Cents`. */
type Widen<T> = T extends string ? string : T extends number ? number : T extends (infer Item)[] ? Widen<Item>[] : T;

type Fields<T> = { [Key in keyof T]?: Schema<Widen<T[Key]>> };

/** Name the record's type, and the compiler checks the listed fields against it, in nested objects too. */
export const object =
  <T = Record<string, unknown>>(fields: NoInfer<Fields<T>>): Schema<T> =>
  (value, path = '') => {
    const result = { ...anyObject(value, path) };
    for (const [key, schema] of Object.entries(fields as Record<string, Schema<unknown>>)) {
      const field = schema(result[key], `${path}.${key}`);
      if (field === undefined) delete result[key];
      else result[key] = field;
    }
    return result as T;
  };

/**
 * For the answer to a payment, booking or cancellation. Its 2xx says that it was carried out, so neither the record nor any
 * field of it is demanded, and a field that can't be read is left out. The screen fills the gaps with what was sent.
 */
export const receipt = <T = Record<string, unknown>>(fields: NoInfer<Fields<T>>): Schema<Partial<T>> => {
  const known = Object.entries(fields as Record<string, Schema<unknown>>);
  const readable = Object.fromEntries(known.map(([key, schema]) => [key, orElse(optional(schema), undefined)]));
  return orElse(object<Partial<T>>(readable as Fields<Partial<T>>), {});
};
