import { useAppDispatch } from '@core/features/store/hooks';
import { useLatestAnswer } from '@core/services/submission/latest-answer';
import { fetchScheduledPayments } from './requests';
import { describeScheduledPayment } from './rules';

/** Removing a home ends what is paid for it by itself. While the member is asked, gives a text about each home's. */
export function useEndingPayments(isAsked: boolean) {
  const dispatch = useAppDispatch();
  const { answer, error } = useLatestAnswer(isAsked && { isAsked }, () => dispatch(fetchScheduledPayments()).unwrap(), {
    pause: 0,
  });
  return (homeUuid?: string) => {
    if (error) return 'Any payments scheduled for it stop if you remove it';
    const ending = answer?.filter(({ unitUuid, isOutside }) => unitUuid === homeUuid && !isOutside) ?? [];
    if (ending.length === 0) return undefined;
    return `This stops if you remove it: ${ending.map((payment) => describeScheduledPayment(payment).what).join(', ')}`;
  };
}
