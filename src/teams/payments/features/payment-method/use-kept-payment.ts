import { selectOneTimePaymentForm } from '@core/features/pay-rent/selectors';
import { broughtBack } from '@core/features/payment-checkout/actions';
import { setPaymentMethod } from '@core/features/payment-checkout/choices';
import { selectUnitUuid } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import { memberIdSelector } from '@core/features/user/selectors';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { useSelector } from 'react-redux';

/**
 * Whoever leaves the checkout finds an empty form next time, and a look at the Zelk Card or a link that opens another screen
 * counts as leaving. The checkout that still stands beneath such a screen gives the member their payment back.
 */
export function useKeptPayment() {
  const dispatch = useAppDispatch();
  const isInFront = useIsFocused();
  const checkout = useSelector((state: RootState) => state.paymentCheckout);
  const form = useSelector(selectOneTimePaymentForm);
  // A payment belongs to one member's rent for one home.
  const owner = `${useSelector(memberIdSelector)} ${useSelector(selectUnitUuid)}`;
  const kept = useRef<{ payment: Parameters<typeof broughtBack>[0]; owner: string }>(undefined);
  const wasCovered = useRef(false);

  useEffect(() => {
    if (!isInFront) {
      wasCovered.current = true;
      return;
    }
    if (checkout.amountInCents > 0) {
      kept.current = { payment: { checkout, form }, owner };
    } else if (wasCovered.current && kept.current?.owner === owner) {
      dispatch(broughtBack(kept.current.payment));
      // An account that was added meanwhile is chosen already.
      if (checkout.paymentMethod) dispatch(setPaymentMethod(checkout.paymentMethod));
    }
    wasCovered.current = false;
  }, [dispatch, isInFront, checkout, form, owner]);
}
