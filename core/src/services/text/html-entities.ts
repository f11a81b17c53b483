const NAMED_ENTITIES = new Map(
  Object.entries({
    amp: '&',
    lt: '<',
    gt: '>',
    quot: '"',
    apos: "'",
    // An ordinary space, so that the text can wrap there.
    nbsp: ' ',
    copy: '©',
    reg: '®',
    trade: '™',
    hellip: '…',
    mdash: '—',
    ndash: '–',
    lsquo: '‘',
    rsquo: '’',
    ldquo: '“',
    rdquo: '”',
  }),
);

const REFERENCE = /&(?:([a-z]+)|#(\d+)|#x([\da-fA-F]+));/g;
const LAST_CODE_POINT = 0x10ffff;

/** Decodes in one pass, so "&amp;lt;" becomes "&lt;". An unknown reference stays as written. */
export const decodeHtmlEntities = (text?: string | null): string =>
  (text ?? '').replace(REFERENCE, (reference, name?: string, decimal?: string, hex?: string) => {
    if (name) return NAMED_ENTITIES.get(name) ?? reference;
    const codePoint = Number(decimal ?? `0x${hex}`);
    return codePoint > LAST_CODE_POINT ? reference : String.fromCodePoint(codePoint);
  });

/** Of elements that stand on a line of their own. */
const LINE_TAG = /<\/?(?:br|div|h[1-6]|li|ol|p|table|tr|ul)\b[^>]*>/gi;
const TAG = /<[/!]?[a-z-][^>]*>/gi;

/** The text of HTML, such as a partner's description of a product. */
export const htmlToText = (html?: string | null): string =>
  decodeHtmlEntities((html ?? '').replace(LINE_TAG, '\n').replace(TAG, ''))
    .replace(/\s*\n\s*/g, '\n')
    .trim();
