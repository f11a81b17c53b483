import { selectPaymentAmountInCents } from '@core/features/payment-checkout/selectors';
import type { RootState } from '@core/features/store/slices';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';

/** True when a step was opened without what it rests on; then it leads home. */
function useLeadsHome(isLost: boolean): boolean {
  const { navigateTo } = useZelkNavigation();
  const [wasLost] = useState(isLost);
  const leave = useEffectEvent(() => navigateTo('RentHome'));
  useEffect(() => {
    if (wasLost) leave();
  }, [wasLost]);
  return wasLost;
}

/** A browser can bring back a step of a payment that is over: there is nothing left to pay in it, so it leads home. */
export const useNothingToPay = () => useLeadsHome(useSelector(selectPaymentAmountInCents) === 0);

const selectHasLedger = ({ payRent }: RootState) => payRent.isLedgerKnown;

/** After a reload or a link neither home nor balance are known, and so no amount can be judged: only the Rent tab loads them. */
export const useBalanceUnknown = () => useLeadsHome(!useSelector(selectHasLedger));
