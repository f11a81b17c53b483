import { fetchScheduledPayments } from '@core/features/payment-schedule/requests';
import { describeScheduledPayment, isOngoing } from '@core/features/payment-schedule/rules';
import { formatHome } from '@core/features/residence/address';
import { selectUnitUuid } from '@core/features/residence/selectors';
import type { ResidentUnit } from '@core/features/residence/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { useLatestAnswer } from '@core/services/submission/latest-answer';
import { useSelector } from 'react-redux';

/**
 * For whoever moves out: another current home doesn't end what is paid for the one before by itself, such as autopay or
 * what a landlord draws from account numbers. Undefined without any.
 */
export function useStayingPayments(): string | undefined {
  const dispatch = useAppDispatch();
  const unitUuid = useSelector(selectUnitUuid);
  const { answer = [], error } = useLatestAnswer(
    unitUuid && { unitUuid },
    () => dispatch(fetchScheduledPayments()).unwrap(),
    { pause: 0 },
  );
  if (error) return 'Any payments set up for it go on until you stop them.';
  const staying = answer.filter((payment) => payment.unitUuid === unitUuid && isOngoing(payment));
  const names = new Set(staying.map((payment) => describeScheduledPayment(payment).what));
  return names.size > 0 ? `This goes on until you stop it: ${[...names].join(', ')}.` : undefined;
}

/** What connecting a home does to the current one; empty where there is none. */
export function describeHomeSwitch(current: ResidentUnit | undefined, unitUuid: string, stayingPayments = '') {
  if (!current || current.uuid === unitUuid) return '';
  const home = formatHome(current.lineOne, current.name) || 'your other home';
  return `This becomes your current home, and ${home} stays on your account. ${stayingPayments}`.trim();
}
