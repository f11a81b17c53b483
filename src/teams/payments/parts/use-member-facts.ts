import { getRentReportingRecords } from '@core/features/rent-reporting/requests';
import { selectIsHomeReported } from '@core/features/rent-reporting/state';
import { selectResidentUnit } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { useLoad } from '@core/features/store/use-load';
import { useSelector } from 'react-redux';

/** Whether the current home's rent payments are reported to the credit bureaus. False until that is known. */
export function useIsRentReported(): boolean {
  const dispatch = useAppDispatch();
  // An enrollment ends with its lease, and the Rent tab stays mounted for days: read it whenever the home is refreshed.
  useLoad(useSelector(selectResidentUnit), () => dispatch(getRentReportingRecords()));
  return useSelector(selectIsHomeReported);
}
