export type TextSegment = { type: 'url'; value: string; href: string } | { type: 'text'; value: string };

/** Punctuation at the end belongs to the sentence. */
const WEB_ADDRESS = /\b((?:https?:\/\/|www\.)[^\s<>]*[^\s<>.,;:!?'")\]])/i;

export function splitTextByUrls(text: string): TextSegment[] {
  return text.split(WEB_ADDRESS).flatMap((value, index): TextSegment[] => {
    if (index % 2 === 0) return value ? [{ type: 'text', value }] : [];
    return [{ type: 'url', value, href: /^www\./i.test(value) ? `https://${value}` : value }];
  });
}

const CHUNK = new RegExp(
  [
    /```[\s\S]*?```/,
    /`[^`\n]+`/,
    /!?\[[^[\]\n]*\]\([^()\n]*\)/,
    /\*\*[^\n]+?\*\*/,
    /~~[^\n]+?~~/,
    /\*[^\s*][^*\n]*\*/,
    /_[^\s_][^_\n]*_/,
    // The marker of a heading, quote or list item.
    /^[ \t]*(?:#{1,6}|[->*+]|\d+\.) /,
    /[^\s*`[]+ ?/,
    /[\s\S]/,
  ]
    .map(({ source }) => source)
    .join('|'),
  'gm',
);

/** The steps in which a text is revealed: words, and whole markdown constructs so that no marks show. */
export const splitIntoMarkdownChunks = (text: string): string[] => text.match(CHUNK) ?? [];
