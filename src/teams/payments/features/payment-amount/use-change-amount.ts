import { selectBalanceLeft } from '@core/features/pay-rent/selectors';
import { amountChanged } from '@core/features/payment-checkout/actions';
import { paysWholeBalance, setSelectedBnplProvider } from '@core/features/payment-checkout/choices';
import { selectPayWithPoints, selectSelectedBnplProvider } from '@core/features/payment-checkout/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import { type Cents, toCents } from '@core/services/format/money';
import { showToast } from '@kit/toasts/show-toast';
import { useStore } from 'react-redux';

/** Changes what is paid. Points that are worth more than the new amount leave the payment, and the member is told. */
export function useChangeAmount() {
  const dispatch = useAppDispatch();
  const { getState } = useStore<RootState>();
  return (cents: Cents, isOwn = true) => {
    const hadPoints = selectPayWithPoints(getState()) > 0;
    dispatch(amountChanged(cents, isOwn));
    // Flex and Afterpay pay all that is due and nothing else. Livble stays: its own review is where this is changed.
    const isAllDue = cents === toCents(selectBalanceLeft(getState()));
    const provider = selectSelectedBnplProvider(getState());
    if (isOwn && !isAllDue && paysWholeBalance(provider)) dispatch(setSelectedBnplProvider());
    if (!hadPoints || selectPayWithPoints(getState()) > 0) return;
    const title = 'Your points are worth more than this payment, so we’ve taken them off. You can choose them again.';
    showToast({ type: 'warning', title });
  };
}
