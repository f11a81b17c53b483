import { selectAutopayList } from '@core/features/autopay/selectors';
import { isOngoing } from '@core/features/payment-schedule/rules';
import { useScheduledPayments } from '@core/features/payment-schedule/use-scheduled-payments';
import { selectUnitUuid } from '@core/features/residence/selectors';
import { isConnectedUnit } from '@core/features/unit-connection/rules';
import { selectUserUnits } from '@core/features/unit-connection/state';
import { useSelector } from 'react-redux';

/**
 * What is still paid by itself for the member's other homes, such as one that they have moved out of: autopay, also to a
 * lender, and what a landlord draws from account numbers. Undefined until it is known.
 */
export function useOtherHomesPayments() {
  const unitUuid = useSelector(selectUnitUuid);
  // Asked again when the member has turned one of them off, or removed its home.
  const homes = useSelector(selectUserUnits)
    .filter(isConnectedUnit)
    .map(({ uuid }) => uuid);
  const autopayIds = useSelector(selectAutopayList).data?.map(({ id }) => id);
  const { payments, error } = useScheduledPayments({ unitUuid, homes, autopayIds });
  const others = payments?.filter((payment) => payment.unitUuid && payment.unitUuid !== unitUuid && isOngoing(payment));
  return { payments: others, error };
}
