import { useAppDispatch } from '@core/features/store/hooks';
import { useSelector } from 'react-redux';
import { getCurrentUnitAndDetails } from './requests';
import { selectPropertyUnit } from './selectors';

interface QueryState {
  isError: boolean;
  isFetching: boolean;
  refetch: () => unknown;
}

/**
 * The state of a query that needs `id` from the current home's record. If the record came without it, the query is never
 * sent: that counts as an error, whose retry loads the home again.
 */
export function useHomeQuery<Query extends QueryState>(id: string | undefined, query: Query): Query {
  const dispatch = useAppDispatch();
  const { data: home, loading } = useSelector(selectPropertyUnit);
  if (id || !home) return query;
  return { ...query, isError: true, isFetching: loading, refetch: () => dispatch(getCurrentUnitAndDetails()) };
}
