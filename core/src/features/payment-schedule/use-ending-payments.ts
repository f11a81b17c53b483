import { useAppDispatch } from '@core/features/store/hooks';
import { useLatestAnswer } from '@core/services/submission/latest-answer';
import { fetchScheduledPayments } from './requests';
import { describeScheduledPayment } from './rules';

/**
 * Removing a home ends what is paid for it by itself, except what others collect. While the member is asked, gives a
 * text about each home's.
 */
export function useEndingPayments(isAsked: boolean) {
  const dispatch = useAppDispatch();
  const { answer, error } = useLatestAnswer(isAsked && { isAsked }, () => dispatch(fetchScheduledPayments()).unwrap(), {
    pause: 0,
  });
  return (homeUuid?: string) => {
    if (error) return 'Any payments scheduled for it stop if you remove it';
    const listOf = (goesOn: boolean) =>
      answer
        ?.filter(({ unitUuid, isOutside = false }) => unitUuid === homeUuid && isOutside === goesOn)
        .map((payment) => describeScheduledPayment(payment).what)
        .join(', ');
    const [ending, continuing] = [listOf(false), listOf(true)];
    const texts = [ending && `This stops if you remove it: ${ending}`, continuing && `This goes on: ${continuing}`];
    return texts.filter(Boolean).join('. ') || undefined;
  };
}
