import { mostZelkCash } from '@core/features/payment-checkout/net-payment';
import { selectZelkCashChoice } from '@core/features/payment-checkout/selectors';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { selectZelkV2Card } from '@core/features/wallet/item-tests';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';
import { useSelector } from 'react-redux';

/** Asks what the chosen card can use on this payment. Until it is known, nobody can say what the card is charged. */
export function useIsRentZelkCashAwaited(): boolean {
  const isOff = useSelector(selectZelkCashChoice)?.isEnabled === false;
  const { paymentMethod: method, paymentAmountInCents } = usePaymentForm();
  const { isFetching, isKnown } = useZelkCash({
    useCase: ZelkCashUseCase.RENT,
    amount: mostZelkCash(paymentAmountInCents),
    creditCardId: selectZelkV2Card(method) ? method.id : undefined,
  });
  return !isOff && isFetching && !isKnown;
}
