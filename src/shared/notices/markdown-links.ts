export type LinkSegment = { type: 'text'; content: string } | { type: 'link'; text: string; url: string };

const LINK = /\[([^\]]+)\]\(([^)]+)\)/g;

/** Splits a text at its `[words](address)` links. There is no escaping and no nesting. */
export function parseMarkdownLinks(content?: string): LinkSegment[] {
  if (!content) return [];
  const segments: LinkSegment[] = [];
  let position = 0;
  for (const match of content.matchAll(LINK)) {
    const [whole, text = '', url = ''] = match;
    if (match.index > position) segments.push({ type: 'text', content: content.slice(position, match.index) });
    segments.push({ type: 'link', text, url });
    position = match.index + whole.length;
  }
  if (position < content.length) segments.push({ type: 'text', content: content.slice(position) });
  return segments;
}
