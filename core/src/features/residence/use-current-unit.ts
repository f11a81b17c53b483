import { useAppDispatch, useShallowEqualSelector } from '@core/features/store/hooks';
import { useEffect } from 'react';
import { getCurrentUnitAndDetails } from './requests';
import { selectPropertyUnit } from './selectors';

/** The current home. After a link, no other screen has loaded it yet. */
export function useCurrentUnit() {
  const dispatch = useAppDispatch();
  const { data: unit, loading, loadAttempted } = useShallowEqualSelector(selectPropertyUnit);
  const needsUnit = !unit && !loading && !loadAttempted;
  useEffect(() => {
    if (needsUnit) void dispatch(getCurrentUnitAndDetails());
  }, [dispatch, needsUnit]);
  return { unit, loading: loading || needsUnit };
}
