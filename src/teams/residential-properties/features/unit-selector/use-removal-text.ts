import { findAutopaymentsByUser } from '@core/features/autopay/requests';
import { selectRoommatesNote } from '@core/features/autopay/selectors';
import { loadAutopay, selectAutopayState } from '@core/features/autopay/state';
import { useWaitingPoints } from '@core/features/awards/requests';
import { useEndingPayments } from '@core/features/payment-schedule/use-ending-payments';
import { getRentReportingRecords } from '@core/features/rent-reporting/requests';
import { selectIsHomeReported, selectRentReporting } from '@core/features/rent-reporting/state';
import { formatHome } from '@core/features/residence/address';
import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import { useLoad } from '@core/features/store/use-load';
import type { SwitcherUnit } from '@core/features/unit-connection/types';
import { formatPoints } from '@core/services/format/amounts';
import { useSelector } from 'react-redux';

/** What ends and what goes on if the member removes a home, and whether that is still loading. */
export function useRemovalText(isAsking: boolean, unit: Partial<SwitcherUnit> = {}) {
  const { uuid, address, unitName, leaseId, isMortgage } = unit;
  const dispatch = useAppDispatch();
  const { describeEnding, isLoading: isLoadingPayments } = useEndingPayments(isAsking);
  const ending = describeEnding(uuid);
  useLoad(isAsking, () => dispatch(loadAutopay()));
  useLoad(isAsking, () => dispatch(findAutopaymentsByUser()));
  const { loading: isLoadingAutopay, autopayList } = useSelector(selectAutopayState);
  const roommatesNote = useSelector((state: RootState) => selectRoommatesNote(state, uuid));
  const mayHavePoints = isAsking && Boolean(leaseId);
  const { points, isUnknown: arePointsUnknown } = useWaitingPoints({ leaseId, skip: !mayHavePoints });
  useLoad(isAsking, () => dispatch(getRentReportingRecords()));
  const isLoadingReports = useSelector(selectRentReporting).status === 'loading';
  const isReported = useSelector((state: RootState) =>
    selectIsHomeReported(state, { lineOne: address, name: unitName }),
  );
  const texts = [
    `${formatHome(address, unitName) || 'It'} leaves your list. You can add it again anytime.`,
    ending && `${ending}.`,
    roommatesNote,
    isReported &&
      !isMortgage &&
      'Credit Boost stays on for its lease, and we’ll ask you about any month without a payment.',
    points
      ? `${formatPoints(points)} points from your property are waiting on its lease. Deposit them first.`
      : mayHavePoints &&
        arePointsUnknown &&
        'If points from your property are waiting on its lease, deposit them first.',
  ];
  return {
    text: texts.filter(Boolean).join(' '),
    isLoading:
      isLoadingPayments ||
      isLoadingAutopay ||
      autopayList.loading ||
      isLoadingReports ||
      (mayHavePoints && points === undefined && !arePointsUnknown),
  };
}
