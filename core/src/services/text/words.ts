interface PluralizeUnitInput {
  count: number;
  singularUnitName: string;
  /** The singular with an "s" when absent. */
  pluralUnitName?: string;
  /** Replaces the plural for a count of 0. */
  zeroUnitName?: string;
  showCount?: boolean;
}

/** "1 night", "2 nights"; nothing for a count that is missing. Negative ones and fractions below 1 take the singular. */
export function pluralizeUnit({
  count,
  singularUnitName,
  pluralUnitName = `${singularUnitName}s`,
  zeroUnitName,
  showCount = false,
}: PluralizeUnitInput): string {
  const regularUnit = count > 1 || count === 0 ? pluralUnitName : singularUnitName;
  const unit = count === 0 && zeroUnitName ? zeroUnitName : regularUnit;
  if (!showCount) return unit;
  return Number.isNaN(Number.parseFloat(`${count}`)) ? '' : `${count} ${unit}`;
}

export const capitalizeAll = (text: string): string =>
  text
    .toLowerCase()
    .split(' ')
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1))
    .join(' ');

/** "IN_REVIEW", a code that has no text of its own, is "In review". Other texts stay as they are. */
export function spellOutCode(text: string): string {
  if (!/^[A-Z][A-Z0-9_]{2,}$/.test(text)) return text;
  const words = text.toLowerCase().replaceAll('_', ' ').trim();
  return words.charAt(0).toUpperCase() + words.slice(1);
}

export const toTitleCase = (text?: string | null): string => capitalizeAll(text ?? '');

/**
 * For comparing names: members leave out accents, apostrophes and the ʻokina of Kapiʻolani, and write "and" for "&".
 * Phones type a curly apostrophe.
 */
export const toSearchText = (text: string): string =>
  text
    .normalize('NFD')
    .replace(/[\p{M}'‘’ʻʼ]/gu, '')
    .replace(/ *& */g, ' and ')
    .toLowerCase();

/** The words of a text for a search. */
export const wordsOf = (text: string): string[] => toSearchText(text).match(/[\p{L}\p{N}]+/gu) ?? [];

/**
 * Whether each typed word begins a word of the text. A name may also be typed in one word where it has two, or the other
 * way round: "la guardia" finds LaGuardia, and "hm" H&M.
 */
export function hasWords(text: string, typed: readonly string[]): boolean {
  const words = wordsOf(text);
  const named = words.filter((word) => word !== 'and');
  return (
    typed.every((beginning) => words.some((word) => word.startsWith(beginning))) ||
    named.some((_, index) => named.slice(index).join('').startsWith(typed.join('')))
  );
}

/** By what replaces them. They aren't made of a plain letter and an accent. */
const LETTERS: Record<string, string> = { æ: 'ae', œ: 'oe', ø: 'o', ł: 'l', đ: 'd', ð: 'd', ß: 'ss', ı: 'i', þ: 'th' };

/** For comparing a person's name with how another company writes it: "Müller" may be "MULLER" or "MUELLER" there. */
export const toPlainName = (name: string): string =>
  name
    .toLowerCase()
    .replace(/[æœøłđðßıþ]/g, (letter) => LETTERS[letter] ?? '')
    .normalize('NFD')
    .replace(/[^a-z0-9]/g, '')
    .replace(/([aou])e/g, '$1');

/** "Café Déjà Vu!" is "cafe-deja-vu". */
export const slugifyString = (text: string): string =>
  text
    .toLowerCase()
    .trim()
    .normalize('NFD')
    .replace(/[^a-z0-9\s-]/g, '')
    .replace(/[\s-]+/g, '-');
