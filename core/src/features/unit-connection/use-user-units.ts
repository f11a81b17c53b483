import { useAppDispatch } from '@core/features/store/hooks';
import { useLoad } from '@core/features/store/use-load';
import { useSelector } from 'react-redux';
import { getAllUnits } from './actions';
import { selectUnitConnection } from './state';

/** The member's homes, reloaded on mount and after a change of home, in the form that `QueryView` takes. */
export function useUserUnits() {
  const dispatch = useAppDispatch();
  const { units, hasLoadedUnits, isFetchingUnits, unitsFetchFailed, unitsError, homeGeneration } =
    useSelector(selectUnitConnection);
  useLoad(homeGeneration, () => dispatch(getAllUnits()));
  return {
    currentData: hasLoadedUnits ? units : undefined,
    isError: unitsFetchFailed,
    error: unitsError,
    isFetching: isFetchingUnits,
    refetch: () => dispatch(getAllUnits()),
  };
}
