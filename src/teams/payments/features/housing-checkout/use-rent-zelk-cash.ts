import { useZelkCheckoutActions, useZelkCheckoutContext } from '@core/features/checkout/ZelkCheckoutProvider';
import { mostZelkCash } from '@core/features/payment-checkout/net-payment';
import { selectZelkCashChoice } from '@core/features/payment-checkout/selectors';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { selectZelkV2Card } from '@core/features/wallet/item-tests';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useSelector } from 'react-redux';

/** What the chosen card can use on this payment. No other method takes any. */
function useCashOfMethod() {
  const { paymentMethod: method, paymentAmountInCents } = usePaymentForm();
  const creditCardId = selectZelkV2Card(method) ? method.id : undefined;
  const amount = mostZelkCash(paymentAmountInCents);
  return useZelkCash({ useCase: ZelkCashUseCase.RENT, amount, creditCardId });
}

/** Whether nobody can say yet what the card is charged: Zelk Cash is on, or may still be switched on by itself. */
export function useIsRentZelkCashAwaited(): boolean {
  const isOff = useSelector(selectZelkCashChoice)?.isEnabled === false;
  const { isFetching, isKnown } = useCashOfMethod();
  return !isOff && isFetching && !isKnown;
}

/**
 * The Zelk Card earns on rent through Zelk Cash alone, so the checkout opens with it switched on, once; what the
 * member then chooses stands, also when they come back to the review. It never goes with another method.
 */
export function useRentZelkCash(isPaying: boolean) {
  const { usableCash, isFetching, isError } = useCashOfMethod();
  const { hasChoice } = useZelkCheckoutContext();
  const { setZelkCash } = useZelkCheckoutActions();

  const isDecided = useRef(hasChoice);
  const canOffer = usableCash > 0 && !isFetching;
  const offer = useEffectEvent(() => {
    if (canOffer && !isPaying && !isDecided.current) setZelkCash({ isEnabled: true, amount: usableCash });
    isDecided.current = true;
  });
  useEffect(() => {
    if (canOffer || isPaying) offer();
  }, [canOffer, isPaying]);

  /** The payment can't use any, so that its switch says nothing of what the member wants. */
  return { hasNothingToUse: usableCash === 0 && !isFetching && !isError };
}
