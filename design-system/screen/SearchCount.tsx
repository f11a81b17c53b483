import { useEffect, useState } from 'react';
import { SpokenMessage } from '../typography/SpokenMessage';

/** A screen reader repeats each letter as it is typed, and would be cut off. */
const TYPING_PAUSE_MS = 700;

interface Props {
  /** What is searched for, with every filter that the list follows. */
  search: string;
  /** Undefined until the answer is there. */
  count?: number;
  /** The list loads more as the member gets to its end. */
  hasMore?: boolean;
}

function describe(count: number, hasMore: boolean): string {
  if (count === 0) return 'No results';
  if (hasMore) return `${count} or more results`;
  return count === 1 ? '1 result' : `${count} results`;
}

/**
 * Out of sight, beside a list that follows a search field or filters: has a screen reader say how much another search has
 * found, while its focus stays in the field. Leave it out where the page shows that number in a status.
 */
export function SearchCount({ search, count, hasMore = false }: Props) {
  const [firstSearch] = useState(search);
  const [found, setFound] = useState<{ id: string; text: string }>();
  useEffect(() => {
    if (count === undefined) return;
    // What the page opens with is read anyway, and of one search only what it has found first is news.
    const isNews = (last?: { id: string }) => last?.id !== search && (last || search !== firstSearch);
    const say = () => setFound((last) => (isNews(last) ? { id: search, text: describe(count, hasMore) } : last));
    const timer = setTimeout(say, TYPING_PAUSE_MS);
    return () => clearTimeout(timer);
  }, [search, firstSearch, count, hasMore]);
  return <SpokenMessage {...(found?.id === search ? found : undefined)} />;
}
