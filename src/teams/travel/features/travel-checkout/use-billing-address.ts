import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { selectPropertyUnit } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';

/** The member's address on file. */
export function useBillingAddress() {
  const dispatch = useAppDispatch();
  const { data, loading, loadAttempted } = useSelector(selectPropertyUnit);
  const needsHome = !data && !loading && !loadAttempted;
  useEffect(() => {
    if (needsHome) void dispatch(getCurrentUnitAndDetails());
  }, [needsHome, dispatch]);
  return {
    addressLineOne: data?.lineOne ?? '',
    addressLineTwo: data?.name ?? '',
    city: data?.city ?? '',
    state: data?.state ?? '',
    zipCode: data?.zip ?? '',
  };
}
