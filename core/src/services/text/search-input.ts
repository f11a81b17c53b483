/** A search text without marks that could be read as markup or as the end of a quotation. */
export const sanitizeSearchInput = (value: unknown): string =>
  typeof value === 'string'
    ? value
        .trim()
        .replace(/\s+/g, ' ')
        .replace(/[<>'"]/g, '')
    : '';
