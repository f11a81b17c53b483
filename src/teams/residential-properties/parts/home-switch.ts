import { describeScheduledPayment, isOngoing } from '@core/features/payment-schedule/rules';
import { useScheduledPayments } from '@core/features/payment-schedule/use-scheduled-payments';
import { formatHome } from '@core/features/residence/address';
import { selectUnitUuid } from '@core/features/residence/selectors';
import type { ResidentUnit } from '@core/features/residence/types';
import { useSelector } from 'react-redux';

/**
 * For whoever moves out: another current home doesn't end what is paid for the one before by itself, such as autopay or
 * what a landlord draws from account numbers. Undefined without any.
 */
export function useStayingPayments(): string | undefined {
  const unitUuid = useSelector(selectUnitUuid);
  const { payments = [], error } = useScheduledPayments(unitUuid !== undefined && { unitUuid });
  if (error) return 'Any payments set up for it go on until you stop them.';
  const staying = payments.filter((payment) => payment.unitUuid === unitUuid && isOngoing(payment));
  const names = new Set(staying.map((payment) => describeScheduledPayment(payment).what));
  return names.size > 0 ? `This goes on until you stop it: ${[...names].join(', ')}.` : undefined;
}

/** What connecting a home does to the current one; empty where there is none. */
export function describeHomeSwitch(current: ResidentUnit | undefined, unitUuid: string, stayingPayments = '') {
  if (!current || current.uuid === unitUuid) return '';
  const home = formatHome(current.lineOne, current.name) || 'your other home';
  return `This becomes your current home, and ${home} stays on your account. ${stayingPayments}`.trim();
}
