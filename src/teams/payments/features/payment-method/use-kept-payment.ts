import { selectOneTimePaymentForm } from '@core/features/pay-rent/selectors';
import { resetPaymentForm } from '@core/features/pay-rent/state';
import { broughtBack } from '@core/features/payment-checkout/actions';
import { selectUnitUuid } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useLayoutEffect, useRef } from 'react';
import { useSelector } from 'react-redux';

/**
 * For the first screen of a payment. A link can open it over the checkout of another one, whose amount, method and Zelk Cash
 * are not its own. The form is emptied before any effect fills it.
 */
export function useNewPayment() {
  const dispatch = useAppDispatch();
  useLayoutEffect(() => {
    dispatch(resetPaymentForm());
  }, [dispatch]);
}

interface KeptPayment {
  checkout: RootState['paymentCheckout'];
  form: ReturnType<typeof selectOneTimePaymentForm>;
  unitUuid?: string;
}

/** All payments share one form. A checkout over which another was begun gives the member their payment back. */
export function useKeptPayment() {
  const dispatch = useAppDispatch();
  const isInFront = useIsFocused();
  const checkout = useSelector((state: RootState) => state.paymentCheckout);
  const form = useSelector(selectOneTimePaymentForm);
  const unitUuid = useSelector(selectUnitUuid);
  const kept = useRef<KeptPayment>(undefined);
  const wasCovered = useRef(false);

  useEffect(() => {
    if (!isInFront) {
      wasCovered.current = true;
      return;
    }
    const own = wasCovered.current ? kept.current : undefined;
    wasCovered.current = false;
    const isAnother = own && own.checkout.paymentNumber !== checkout.paymentNumber;
    if (!isAnother || own.unitUuid !== unitUuid) {
      kept.current = { checkout, form, unitUuid };
      return;
    }
    dispatch(broughtBack({ checkout: own.checkout, form: own.form }));
  }, [dispatch, isInFront, checkout, form, unitUuid]);
}
