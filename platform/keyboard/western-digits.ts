/** The zeros of Arabic, Persian and Urdu, and of the languages of India, Thailand, Laos, Myanmar and Cambodia. */
const ZEROS = [
  0x660, 0x6f0, 0x966, 0x9e6, 0xa66, 0xae6, 0xb66, 0xbe6, 0xc66, 0xce6, 0xd66, 0xe50, 0xed0, 0x1040, 0x17e0,
];

/**
 * Number pads type the digits of the phone's language, such as ٥ for 5, and only some of them can be told not to. Every
 * field passes what is typed through this, since rules and requests know 0 to 9 only.
 */
export const toWesternDigits = (typed: string) =>
  typed.replace(/[^\0-\u065F]/g, (character) => {
    if (character === '٫') return '.';
    if (character === '٬') return ',';
    const code = character.charCodeAt(0);
    const zero = ZEROS.find((start) => code >= start && code < start + 10);
    return zero === undefined ? character : String(code - zero);
  });
