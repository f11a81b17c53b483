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
 * The Zelk Card earns on rent through Zelk Cash alone, so the review opens with it switched on, once; the member may
 * switch it off. It never goes with another method.
 */
export function useRentZelkCash(isPaying: boolean) {
  const { paymentMethod: method, paymentAmountInCents, setZelkCash: setFormCash } = usePaymentForm();
  const { isEnabled } = useZelkCheckoutContext().zelkCash;
  const { setZelkCash } = useZelkCheckoutActions();
  const creditCardId = selectZelkV2Card(method) ? method.id : undefined;
  const { usableCash, isFetching } = useZelkCash({
    useCase: ZelkCashUseCase.RENT,
    amount: mostZelkCash(paymentAmountInCents),
    creditCardId,
  });

  const isDecided = useRef(false);
  const canOffer = usableCash > 0 && !isFetching;
  const offer = useEffectEvent(() => {
    if (canOffer && !isPaying && !isDecided.current) setZelkCash({ isEnabled: true, amount: usableCash });
    isDecided.current = true;
  });
  useEffect(() => {
    if (canOffer || isPaying) offer();
  }, [canOffer, isPaying]);

  const isStray = isEnabled && method !== undefined && creditCardId === undefined;
  const end = useEffectEvent(() => setZelkCash(OFF));
  useEffect(() => {
    if (isStray) end();
  }, [isStray]);

  // Back in the selector, the other methods' fees are for the whole amount.
  const leave = useEffectEvent(() => setFormCash(OFF));
  useEffect(() => () => void leave(), []);
}
