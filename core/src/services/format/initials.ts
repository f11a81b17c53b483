/** "AM"; one letter where only one name is known. */
export const initialsOf = (...names: string[]): string =>
  names
    .map((name) => [...name.trim()][0] ?? '')
    .join('')
    .slice(0, 2)
    .toUpperCase();
