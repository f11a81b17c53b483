/** Fills each `{key}` with its value. A value may itself hold the placeholder of a key that comes later. */
export function interpolateText(text: string, values: Readonly<Record<string, string | number>>): string {
  return Object.entries(values).reduce((filled, [key, value]) => filled.split(`{${key}}`).join(String(value)), text);
}

export interface LinkToPlace {
  /** The placeholder's key. */
  key: string;
  text: string;
  url: string;
}

export type TextSegment = { type: 'text'; content: string } | { type: 'link'; text: string; url: string };

function placeLink(pieces: (string | LinkToPlace)[], link: LinkToPlace): (string | LinkToPlace)[] {
  return pieces.flatMap((piece) => {
    if (typeof piece !== 'string') return [piece];
    const parts = piece.split(`{${link.key}}`);
    return parts.flatMap((part, index) => [...(index > 0 ? [link] : []), ...(part ? [part] : [])]);
  });
}

/** Cuts a text at its placeholders and puts the links there. A placeholder without a link stays in the text. */
export function parseDescriptionWithLinks(
  text: string | null | undefined,
  links?: readonly LinkToPlace[] | null,
): TextSegment[] {
  if (!text) return [];
  const pieces = (links ?? []).reduce(placeLink, [text] as (string | LinkToPlace)[]);
  return pieces.map((piece) =>
    typeof piece === 'string' ? { type: 'text', content: piece } : { type: 'link', text: piece.text, url: piece.url },
  );
}
