import { isObject } from '@core/services/utilities/value-by-path';
import { useMemo } from 'react';
import type { ContentError } from './content-client';
import { GET_JSON_DATA_ITEM_QUERY } from './queries/json-data-item';
import { useContentQuery } from './use-content-query';

export interface HousingCopy {
  isLoading: boolean;
  error: ContentError | undefined;
  refetch: () => void;
  /** The stored texts, by section; absent until they have arrived. */
  content: unknown;
  /** The value at a path such as `shared.zelkCardlessTerms`. */
  get: (path: string) => unknown;
}

export function readPath(content: unknown, path: string): unknown {
  let value = content;
  for (const key of path.split('.')) {
    if (value === undefined || value === null) return undefined;
    value = isObject(value) && Object.hasOwn(value, key) ? value[key] : undefined;
  }
  return value;
}

const VARIABLES = { contentId: 'housing-copy' };

/** The texts of the housing payment screens. */
export function useHousingCopy(): HousingCopy {
  const { data, loading, error, refetch } = useContentQuery(GET_JSON_DATA_ITEM_QUERY, {
    variables: VARIABLES,
    useCache: true,
  });
  const content = data?.jsonDataItem?.data ?? undefined;
  // Screens compare the record itself, so it may change only with its parts.
  return useMemo(
    () => ({ isLoading: loading, error, refetch, content, get: (path: string) => readPath(content, path) }),
    [loading, error, refetch, content],
  );
}

/**
 * A part's own texts with the stored ones laid over them. The editors type these by hand: a record or a number where a
 * text belongs would take the whole page down, so the part's own text stays there.
 */
export function layOver<Copy extends object>(defaults: Copy, stored: unknown): Copy {
  const fitting = Object.entries(isObject(stored) ? stored : {}).filter(
    ([key, value]) => !Object.hasOwn(defaults, key) || typeof value === typeof defaults[key as keyof Copy],
  );
  return { ...defaults, ...Object.fromEntries(fitting) };
}

/** A screen's own texts with the stored ones laid over them. Pass defaults that live as long as their module. */
export function useHousingCopyFor<Copy extends object>(path: string, defaults: Copy): Copy {
  const { content } = useHousingCopy();
  const stored = readPath(content, path);
  return useMemo(() => layOver(defaults, stored), [defaults, stored]);
}
