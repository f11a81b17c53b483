import { usePaymentButtons } from '@app/shared/home/use-payment-buttons';
import { selectCurrentAutopay } from '@core/features/autopay/selectors';
import { toCents } from '@core/services/format/money';
import { useSelector } from 'react-redux';
import { autopayAfterPayment } from '../rent-home/rules';
import { useMethodObstacle } from './use-autopay-method-display';
import { useAutopayDate } from './use-next-run';

/** Tells a member who pays this many dollars by hand what autopay will take all the same; nothing if it takes none. */
export function useAutopayAfter(amount: number): string | undefined {
  const config = useSelector(selectCurrentAutopay);
  const { totalBalanceValue } = usePaymentButtons();
  const nextRun = useAutopayDate();
  const obstacle = useMethodObstacle(config);
  const balance = (toCents(totalBalanceValue) - toCents(amount)) / 100;
  return amount > 0 ? autopayAfterPayment({ config, balance, nextRun, obstacle }) : undefined;
}
