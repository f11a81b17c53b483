import { useMethodObstacle } from '@app/shared/home/use-method-obstacle';
import { useAutopayDate, useMayRunToday } from '@app/shared/home/use-next-run';
import { usePaymentButtons } from '@app/shared/home/use-payment-buttons';
import { selectCurrentAutopay } from '@core/features/autopay/selectors';
import { selectAutopayState } from '@core/features/autopay/state';
import { toCents } from '@core/services/format/money';
import { Secondary } from '@kit/screen/text';
import { useSelector } from 'react-redux';
import { type AutopayNotice, MAY_GO_OUT } from '../bill-pay-checkout/use-autopay-notice';
import { autopayAfterPayment } from '../rent-home/rules';

/**
 * Tells a member who pays this many dollars by hand what autopay will take all the same, or that nobody knows; nothing if
 * it takes none.
 */
export function useAutopayAfter(amount: number): AutopayNotice | undefined {
  const config = useSelector(selectCurrentAutopay);
  const { fetchError } = useSelector(selectAutopayState);
  const { totalBalanceValue } = usePaymentButtons();
  const nextRun = useAutopayDate();
  const mayRunToday = useMayRunToday();
  const obstacle = useMethodObstacle(config);
  const balance = (toCents(totalBalanceValue) - toCents(amount)) / 100;
  if (amount <= 0 || balance <= 0) return undefined;
  if (!config) return fetchError ? MAY_GO_OUT : undefined;
  const text = autopayAfterPayment({ config, balance, nextRun, mayRunToday, obstacle });
  return text === undefined ? undefined : { text };
}

/** The same as a line on a page. */
export function AutopayAfterNote({ amount }: { amount: number }) {
  const notice = useAutopayAfter(amount);
  if (!notice) return null;
  return <Secondary.Sm>{notice.title ? `${notice.title}. ${notice.text}` : notice.text}</Secondary.Sm>;
}
