import { selectAutopayList } from '@core/features/autopay/selectors';
import { fetchScheduledPayments } from '@core/features/payment-schedule/requests';
import { isOngoing } from '@core/features/payment-schedule/rules';
import { selectUnitUuid } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { isConnectedUnit } from '@core/features/unit-connection/rules';
import { selectUserUnits } from '@core/features/unit-connection/state';
import { useLatestAnswer } from '@core/services/submission/latest-answer';
import { useSelector } from 'react-redux';

/**
 * What is still paid by itself for the member's other homes, such as one that they have moved out of: autopay, also to a
 * lender, and what a landlord draws from account numbers. Undefined until it is known.
 */
export function useOtherHomesPayments() {
  const dispatch = useAppDispatch();
  const unitUuid = useSelector(selectUnitUuid);
  // Asked again when the member has turned one of them off, or removed its home.
  const homes = useSelector(selectUserUnits)
    .filter(isConnectedUnit)
    .map(({ uuid }) => uuid);
  const autopayIds = useSelector(selectAutopayList).data?.map(({ id }) => id);
  const { answer, error } = useLatestAnswer(
    { unitUuid, homes, autopayIds },
    () => dispatch(fetchScheduledPayments()).unwrap(),
    { pause: 0 },
  );
  const payments = answer?.filter((payment) => payment.unitUuid && payment.unitUuid !== unitUuid && isOngoing(payment));
  return { payments, error };
}
