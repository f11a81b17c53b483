/** 0 for an empty list. */
export const mean = (numbers: number[]): number =>
  numbers.length === 0 ? 0 : numbers.reduce((sum, number) => sum + number, 0) / numbers.length;

export function countBy<Item>(items: Item[], keyOf: (item: Item) => string): Record<string, number> {
  const counts: Record<string, number> = {};
  for (const item of items) {
    const key = keyOf(item);
    counts[key] = (counts[key] ?? 0) + 1;
  }
  return counts;
}

/** The ids in the order of their first appearance. */
export const distinctNavigationIds = (events: { navigationId?: string }[]): string[] => [
  ...new Set(events.flatMap(({ navigationId }) => (navigationId ? [navigationId] : []))),
];

/** The first of the largest, by what `valueOf` reads. */
export function largest<Item>(items: Item[], measure: (item: Item) => number): Item | null {
  let found: Item | null = null;
  for (const item of items) if (found === null || measure(item) > measure(found)) found = item;
  return found;
}
