const DIGITS = '⁰¹²³⁴⁵⁶⁷⁸⁹';

/** 12 is "¹²". Anything but a whole number keeps its ordinary text, even the text "3". */
export function convertIntegerToSuperscript(value?: number | string | false | null): string | undefined {
  if (!value && value !== 0) return undefined;
  if (!Number.isInteger(value)) return String(value);
  return String(value)
    .replace('-', '⁻')
    .replace(/\d/g, (digit) => DIGITS.charAt(Number(digit)));
}
