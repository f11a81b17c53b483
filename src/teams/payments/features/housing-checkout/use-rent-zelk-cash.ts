import { useZelkCheckoutActions, useZelkCheckoutContext } from '@core/features/checkout/ZelkCheckoutProvider';
import { mostZelkCash } from '@core/features/payment-checkout/net-payment';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { selectZelkV2Card } from '@core/features/wallet/item-tests';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';
import { ZERO_CENTS } from '@core/services/format/money';
import { useEffect, useEffectEvent, useRef } from 'react';

const OFF = { isEnabled: false, amount: ZERO_CENTS };

/**
 * The Zelk Card earns on rent through Zelk Cash alone, so the checkout opens with it switched on, once; what the
 * member then chooses stands, also when they come back to the review. It never goes with another method.
 */
export function useRentZelkCash(isPaying: boolean) {
  const { paymentMethod: method, paymentAmountInCents, setZelkCash: setFormCash } = usePaymentForm();
  const { zelkCash, hasChoice } = useZelkCheckoutContext();
  const { setZelkCash, forgetChoice } = useZelkCheckoutActions();
  const creditCardId = selectZelkV2Card(method) ? method.id : undefined;
  const { usableCash, isFetching } = useZelkCash({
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

  // Back in the selector, the other methods' fees are for the whole amount.
  const leave = useEffectEvent(() => setFormCash(OFF));
  useEffect(() => () => void leave(), []);
}
