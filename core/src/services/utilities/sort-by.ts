/** Sorts by a number that is worked out once for each item: reading a time in its zone is slow. */
export const sortBy = <Item>(items: readonly Item[], keyOf: (item: Item) => number): Item[] =>
  items
    .map((item) => ({ item, key: keyOf(item) }))
    .sort((a, b) => a.key - b.key)
    .map(({ item }) => item);
