import { canStop, describeScheduledPayment, summarizeScheduledPayment } from './rules';
import { useScheduledPayments } from './use-scheduled-payments';

/**
 * Removing a home ends what is paid for it by itself, except what others collect and the debits of payments already
 * made. While the member is asked, gives a text about each home's, and says whether it is still loading.
 */
export function useEndingPayments(isAsked: boolean) {
  const { payments, error, isLoading } = useScheduledPayments(isAsked && { isAsked });
  function describeEnding(homeUuid?: string) {
    if (error) {
      return 'Any payments scheduled for it stop if you remove it. Those you’ve already made are still collected';
    }
    const ofHome = payments?.filter(({ unitUuid }) => unitUuid === homeUuid) ?? [];
    const ending = ofHome.filter(canStop).map((payment) => describeScheduledPayment(payment).what);
    const owed = ofHome.filter(({ isOwed }) => isOwed).map(summarizeScheduledPayment);
    const continuing = ofHome.filter((payment) => !canStop(payment) && !payment.isOwed).map(summarizeScheduledPayment);
    const texts = [
      ending.length > 0 && `This stops if you remove it: ${ending.join(', ')}`,
      continuing.length > 0 && `This goes on: ${continuing.join(', ')}`,
      owed.length > 0 && `You’ll still owe this: ${owed.join(', ')}`,
    ];
    return texts.filter(Boolean).join('. ') || undefined;
  }
  return { describeEnding, isLoading };
}
