import { selectPaymentAmountInCents } from '@core/features/payment-checkout/selectors';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';

/** A browser can bring back a step of a payment that is over: there is nothing left to pay in it, so it leads home. */
export function useNothingToPay(): boolean {
  const { navigateTo } = useZelkNavigation();
  const amount = useSelector(selectPaymentAmountInCents);
  const [isOver] = useState(amount === 0);
  const leave = useEffectEvent(() => navigateTo('RentHome'));
  useEffect(() => {
    if (isOver) leave();
  }, [isOver]);
  return isOver;
}
