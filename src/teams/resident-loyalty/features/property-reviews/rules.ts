export const MAX_RESPONSE_LENGTH = 250;

/** How full each of the five stars is, in percent. */
export function getStarFills(score?: number | null, hoveredStar?: number | null): number[] {
  const limited = Math.min(5, Math.max(0, score || 0));
  const full = Math.floor(limited);
  return [0, 1, 2, 3, 4].map((index) => {
    if (index < full || index <= (hoveredStar ?? -1)) return 100;
    return index === full ? Math.round((limited - full) * 100) : 0;
  });
}

/** The label of a suggestion's chip. */
export function getSuggestionPreview(suggestion: string): string {
  const words = suggestion.split(' ').slice(0, 10).join(' ');
  const preview = words.length > 80 ? words.slice(0, 30) : words;
  return preview.length < suggestion.length ? `${preview.replace(/[\s.,;:!?]+$/, '')}...` : preview;
}
