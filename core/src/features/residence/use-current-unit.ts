import { useAppDispatch, useShallowEqualSelector } from '@core/features/store/hooks';
import { useLoad } from '@core/features/store/use-load';
import { getCurrentUnitAndDetails } from './requests';
import { selectPropertyUnit } from './selectors';

/** The current home, loaded if no other screen has. */
export function useCurrentUnit({ skip = false } = {}) {
  const dispatch = useAppDispatch();
  const { data: unit, loading, loadAttempted } = useShallowEqualSelector(selectPropertyUnit);
  const isMissing = !unit && !skip;
  useLoad(isMissing, () => dispatch(getCurrentUnitAndDetails()));
  return { unit, loading: isMissing && (loading || !loadAttempted) };
}
