import { usePaymentButtons } from '@app/shared/home/use-payment-buttons';
import { selectHasLedger } from '@core/features/pay-rent/selectors';
import { selectPaymentAmountInCents } from '@core/features/payment-checkout/selectors';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';

/** Latches once the step lacks what it rests on, and then leads home. */
function useLeadsHome(isLostAtFirst: boolean, isLostNow = false): boolean {
  const { navigateTo } = useZelkNavigation();
  const isFocused = useIsFocused();
  const [isLost, setLost] = useState(isLostAtFirst);
  if (isLostNow && !isLost) setLost(true);
  const leave = useEffectEvent(() => navigateTo('RentHome'));
  useEffect(() => {
    if (isLost && isFocused) leave();
  }, [isLost, isFocused]);
  return isLost;
}

/**
 * A browser can bring back a step of a payment that is over: there is nothing left to pay in it, so it leads home. So does
 * one whose home was switched meanwhile. A payment that has just been made empties the form too, but its receipt follows.
 * Rent is only paid to a home with a ledger: without one the amount is that of another checkout, over which a link opened.
 */
export function useNothingToPay(isRent = false): boolean {
  const isEmpty = useSelector(selectPaymentAmountInCents) === 0;
  const hasLedger = useSelector(selectHasLedger);
  return useLeadsHome(isEmpty || (isRent && !hasLedger), isEmpty && !hasLedger);
}

/**
 * After a reload or a link neither home nor balance are known, and so no amount can be judged: only the Rent tab loads them.
 * It also says why a property takes no payments, which a link doesn't know.
 */
export function useCannotStartPayment(): boolean {
  const { paymentDisabled } = usePaymentButtons();
  return useLeadsHome(!useSelector(selectHasLedger) || paymentDisabled);
}
