/**
 * Looks up a key that a link or a service may have chosen. A plain `table[key]` also finds what every object inherits,
 * such as "constructor".
 */
export const ownValue = <Value>(
  table: Readonly<Partial<Record<string, Value>>> | undefined,
  key: string | undefined,
): Value | undefined => (table && key !== undefined && Object.hasOwn(table, key) ? table[key] : undefined);
