/** A number in [0, 1) that depends only on the keys, so the town is the same on every run. */
export function noise(...keys: (string | number)[]): number {
  let hash = 0x811c9dc5;
  for (const character of keys.join('|')) hash = Math.imul(hash ^ character.charCodeAt(0), 0x01000193);
  hash = Math.imul(hash ^ (hash >>> 16), 0x85ebca6b);
  hash = Math.imul(hash ^ (hash >>> 13), 0xc2b2ae35);
  return ((hash ^ (hash >>> 16)) >>> 0) / 2 ** 32;
}

/** The remainder that is never negative. */
export const modulo = (value: number, divisor: number) => ((value % divisor) + divisor) % divisor;

/** The item at an index that wraps around in both directions. */
export const cycle = <Item>(items: readonly Item[], index: number) => items[modulo(index, items.length)] as Item;

export const pick = <Item>(items: readonly Item[], ...keys: (string | number)[]) =>
  cycle(items, Math.floor(noise(...keys) * items.length));

/** Whole numbers from `first` to `last`, both included. */
export const range = (first: number, last: number) =>
  Array.from({ length: Math.max(0, last - first + 1) }, (_, index) => first + index);
