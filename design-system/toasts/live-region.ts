import { announceNews } from '../typography/announce-news';
import { wordsOf } from '../typography/spoken-words';

/**
 * Phones have a screen reader say a new text when asked to (`sayToast`, `Announcement`). Android would say that of a live
 * region by itself as well.
 */
export const liveRegion = {};

export function sayToast(text: string) {
  if (text) announceNews(wordsOf(text));
}
