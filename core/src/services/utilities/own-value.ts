/**
 * Looks up a key that a link or a service may have chosen. A plain `table[key]` also finds what every object inherits,
 * such as "constructor".
 */
export const ownValue = <Value>(
  table: Readonly<Partial<Record<string, Value>>> | undefined,
  key: string | null | undefined,
): Value | undefined => (table && typeof key === 'string' && Object.hasOwn(table, key) ? table[key] : undefined);
