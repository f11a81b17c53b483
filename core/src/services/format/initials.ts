/** The initial of ʻIolani is its I. Most keyboards type the ʻokina as an apostrophe. */
const LEADING_APOSTROPHES = /^['‘’ʻʼ\s]+/;

/** "AM"; one letter where only one name is known. Never more than two, also where a letter has two capitals, as "ß" has. */
export const initialsOf = (...names: (string | undefined)[]): string =>
  names
    .flatMap((name = '') => [...name.replace(LEADING_APOSTROPHES, '').toUpperCase()].slice(0, 1))
    .slice(0, 2)
    .join('');

const GENERATION = /,?\s+(jr|sr|ii|iii|iv)\.?$/i;

/** Of the first and the last name, "RS" for "Robert Smith Jr."; empty without any. */
export function getInitialsFromFullName(fullName = ''): string {
  const [first, ...others] = fullName.trim().replace(GENERATION, '').split(/\s+/);
  return initialsOf(first, others.at(-1));
}
