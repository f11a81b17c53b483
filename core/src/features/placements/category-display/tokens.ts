const PAGES = ['DINING', 'EXPERIENCES', 'FITNESS', 'NEIGHBORHOOD', 'PARKING', 'PHARMACY', 'REWARDS', 'RIDESHARE'];

const SHOWN_ON: Record<string, string> = { HOME: 'NEIGHBORHOOD', TRANSPORTATION: 'PARKING', TRAVEL: 'EXPERIENCES' };

/** "dining" becomes "DINING.CATEGORY". Throws for a category without a page. */
export function tokenizeCategory(category: unknown): string {
  const name = String(category).toUpperCase();
  const page = SHOWN_ON[name] ?? name;
  if (PAGES.includes(page)) return `${page}.CATEGORY`;
  throw new Error(
    `Category "${name}" is not supported by the category-display configuration system. Supported categories: ${PAGES.join(', ')}`,
  );
}
