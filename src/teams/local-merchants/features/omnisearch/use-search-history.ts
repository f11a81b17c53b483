import { memberKey } from '@core/features/auth/member-keys';
import { useZelkObject, zelkStorage } from '@platform/key-value/zelk-storage';

const MAX_ENTRIES = 10;

const textsOf = (stored: unknown): string[] =>
  Array.isArray(stored) ? stored.filter((entry) => typeof entry === 'string') : [];

/** The member's last searches in a category, the latest first. Logout clears them. */
export function useCategorySearchHistory(category: string) {
  const key = `qzt.${category.toLowerCase()}.searchHistory`;
  const [stored] = useZelkObject<string[]>(key);

  function addSearch(text: string) {
    const search = text.trim();
    if (!search) return;
    const earlier = textsOf(zelkStorage.getObject(key)).filter((entry) => entry !== search);
    zelkStorage.setObject(memberKey(key), [search, ...earlier].slice(0, MAX_ENTRIES));
  }

  return { recentSearches: textsOf(stored), addSearch };
}
