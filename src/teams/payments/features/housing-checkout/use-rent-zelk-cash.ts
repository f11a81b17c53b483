import { useZelkCheckoutActions, useZelkCheckoutContext } from '@core/features/checkout/ZelkCheckoutProvider';
import { mostZelkCash } from '@core/features/payment-checkout/net-payment';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { selectZelkV2Card } from '@core/features/wallet/item-tests';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';
import { useEffect, useEffectEvent, useRef } from 'react';

/**
 * The Zelk Card earns on rent through Zelk Cash alone, so the checkout opens with it switched on, once; what the
 * member then chooses stands, also when they come back to the review. It never goes with another method.
 */
export function useRentZelkCash(isPaying: boolean) {
  const { paymentMethod: method, paymentAmountInCents } = usePaymentForm();
  const { zelkCash, hasChoice } = useZelkCheckoutContext();
  const { setZelkCash, forgetChoice } = useZelkCheckoutActions();
  const creditCardId = selectZelkV2Card(method) ? method.id : undefined;
  const { usableCash, isFetching, isError } = useZelkCash({
    useCase: ZelkCashUseCase.RENT,
    amount: mostZelkCash(paymentAmountInCents),
    creditCardId,
  });

  const isDecided = useRef(hasChoice);
  const canOffer = usableCash > 0 && !isFetching;
  const offer = useEffectEvent(() => {
    if (canOffer && !isPaying && !isDecided.current) setZelkCash({ isEnabled: true, amount: usableCash });
    isDecided.current = true;
  });
  useEffect(() => {
    if (canOffer || isPaying) offer();
  }, [canOffer, isPaying]);

  const isStray = zelkCash.isEnabled && method !== undefined && creditCardId === undefined;
  const end = useEffectEvent(forgetChoice);
  useEffect(() => {
    if (isStray) end();
  }, [isStray]);

  /** The payment can't use any, so that its switch says nothing of what the member wants. */
  return { hasNothingToUse: usableCash === 0 && !isFetching && !isError };
}
