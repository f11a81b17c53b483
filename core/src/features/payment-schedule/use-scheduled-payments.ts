import { useAppDispatch } from '@core/features/store/hooks';
import { useLatestAnswer } from '@core/services/submission/latest-answer';
import { fetchScheduledPayments } from './requests';

/** Everything that will still draw money. It is read whenever `reason` changes, and not without one. */
export function useScheduledPayments(reason?: object | false) {
  const dispatch = useAppDispatch();
  const read = () => dispatch(fetchScheduledPayments()).unwrap();
  const { answer: payments, error, isAsking: isLoading } = useLatestAnswer(reason, read, { pause: 0 });
  return { payments, error, isLoading };
}
