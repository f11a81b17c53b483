import { getRentReportingRecords } from '@core/features/rent-reporting/requests';
import { selectIsEnrolledInRentReporting } from '@core/features/rent-reporting/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';

/** Whether the member's rent payments are reported to the credit bureaus. False until that is known. */
export function useIsRentReported(): boolean {
  const dispatch = useAppDispatch();
  useEffect(() => {
    void dispatch(getRentReportingRecords());
  }, [dispatch]);
  return useSelector(selectIsEnrolledInRentReporting);
}
