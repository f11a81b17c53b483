import type { ReactNode } from 'react';
import { LoadingRows } from './loading';
import { ErrorState } from './states';

interface Result<Data> {
  /** Not `data`, which still holds the previous record after the query's argument changes. */
  currentData?: Data;
  isError: boolean;
  isFetching?: boolean;
  isSuccess?: boolean;
  refetch: () => unknown;
}

/**
 * The part of a query hook's result that `QueryView` reads. A result that is put together by hand must name its error,
 * which a hook leaves out while there is none.
 */
export type QueryResult<Data> = Result<Data> & ({ error: unknown } | { error?: unknown; isUninitialized: boolean });

interface Props<Data> {
  query: QueryResult<Data>;
  /** What failed: "We couldn’t load your payments". */
  errorTitle: string;
  errorText?: string;
  /** The shape of what is coming. Rows by default. */
  loading?: ReactNode;
  /** Shown instead of the children when there is nothing to show, usually an `EmptyState`. */
  empty?: ReactNode;
  /** By default, an empty array is empty. */
  isEmpty?: (data: Data) => boolean;
  /** Leave it out to use this as a `PageList`'s `ListEmptyComponent`. */
  children?: (data: Data) => ReactNode;
}

const isNotFound = (error: unknown) =>
  typeof error === 'object' && error !== null && 'status' in error && (error.status === 404 || error.status === 410);

const isEmptyArray = (data: unknown) => Array.isArray(data) && data.length === 0;

/** Shows a query's loading, error, empty or loaded state. Loaded data stays on screen if a later refetch fails. */
export function QueryView<Data>({
  query,
  errorTitle,
  errorText,
  loading = <LoadingRows />,
  empty,
  isEmpty = isEmptyArray,
  children,
}: Props<Data>) {
  const { currentData: data, isError, error, isFetching, isSuccess, refetch } = query;
  if (data !== undefined && !isEmpty(data)) return children?.(data);
  // The response may have arrived without the part that the screen shows.
  const isMissing = data === undefined && isSuccess === true && isFetching === false;
  if (isMissing && empty !== undefined) return empty;
  // Another try can't bring back what a link or an old list still names.
  if (isError && isNotFound(error))
    return <ErrorState title={errorTitle} text="This may no longer be available." error={error} />;
  // The error wins over a cached empty result, which may no longer be true.
  if (isError || isMissing)
    return <ErrorState title={errorTitle} text={errorText} onRetry={refetch} isRetrying={isFetching} error={error} />;
  if (data === undefined) return loading;
  return empty ?? children?.(data);
}

/**
 * In place of a record that the loaded list lacks. While the list is read again, or when that fails, the former one says
 * nothing about it.
 */
export const MissingRecord = <Data,>({ query, ...props }: Omit<Props<Data>, 'isEmpty' | 'children'>) => (
  <QueryView {...props} query={query.isFetching ? { ...query, currentData: undefined } : query} isEmpty={() => true} />
);
