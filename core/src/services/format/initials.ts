/** "AM"; one letter where only one name is known. */
export const initialsOf = (...names: (string | undefined)[]): string =>
  names
    .flatMap((name = '') => [...name.trim()].slice(0, 1))
    .slice(0, 2)
    .join('')
    .toUpperCase();

/** Of the first and the last name; empty without any. */
export function getInitialsFromFullName(fullName = ''): string {
  const [first, ...others] = fullName.trim().split(/\s+/);
  return initialsOf(first, others.at(-1));
}
