/** The drawings lie on a few sheets by their first letters, so that a screen loads little more than it shows. */
const lastLetters = ['a', 'b', 'c', 'f', 'h', 'm', 'p', 's'];

export function sheetOf(glyph: string): string {
  const letter = glyph[0] ?? '';
  return lastLetters.find((last) => letter <= last) ?? 'z';
}
