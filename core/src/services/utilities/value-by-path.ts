/** Lists count too: a path may name an entry by its index. */
export const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null;

/** Reads a dotted path such as "cart.0.price". A null reads as absent. */
export const getValueByPath = (data: unknown, path: string): unknown =>
  path.split('.').reduce<unknown>((value, key) => (isObject(value) ? value[key] : undefined), data) ?? undefined;
