import { selectBalanceLeft } from '@core/features/pay-rent/selectors';
import { amountChanged } from '@core/features/payment-checkout/actions';
import { isPaidBy, selectAmountWith } from '@core/features/payment-checkout/choices';
import type { BnplProvider } from '@core/features/payment-checkout/types';
import { recheckHome } from '@core/features/residence/recheck-home';
import { selectUnitUuid } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { asCents, toCents } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { getOpenSettlements, isStuck } from '@core/services/submission/open-settlements';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { fetchBalanceDue } from '../housing-checkout/submission/recheck';
import { followPaymentForm } from '../payment-method/follow-payment-form';

const UNCONFIRMED = 'We couldn’t confirm your balance. Please try again.';

/**
 * A partner's SDK moves the money itself, so the balance is read again before it opens: the rent may have been paid on
 * another device, or by an attempt whose outcome never arrived.
 */
export function useBalanceCheck(provider: BnplProvider, amountCents: number) {
  const dispatch = useAppDispatch();
  const unitUuid = useSelector(selectUnitUuid);
  // Whoever pays all that is due still does once that changes, also with a method that they choose instead.
  const paysAll = toCents(useSelector(selectBalanceLeft)) === amountCents;
  const isOwnAmount = useSelector(selectAmountWith) === amountCents;
  const [error, setError] = useState<string>();

  /** Says what stands in the way, if anything, and brings the amount up to date. */
  async function recheck(): Promise<string | undefined> {
    const open = getOpenSettlements();
    if (open.some(isStuck))
      return 'We couldn’t confirm your last Livble payment. Contact support before you pay again.';
    if (open.length > 0) return 'We’re still confirming your last Livble payment. There’s no need to pay again.';
    const inForm = followPaymentForm();
    const otherHome = await recheckHome(unitUuid);
    if (otherHome) return otherHome;
    const balanceDue = await fetchBalanceDue();
    if (balanceDue === undefined) return undefined;
    const dueCents = toCents(balanceDue);
    if (paysAll ? amountCents === dueCents : isPaidBy(provider, asCents(amountCents), dueCents)) return undefined;
    if (dueCents <= 0) return 'There’s nothing left to pay. You can see your payments on the Rent tab.';
    inForm(() => dispatch(amountChanged(dueCents, isOwnAmount)));
    return `Your balance due is ${toCurrencyString(balanceDue)}, so we’ve updated this payment.`;
  }

  return {
    error,
    recheck,
    async mayContinue(): Promise<boolean> {
      const obstacle = await recheck().catch(() => UNCONFIRMED);
      setError(obstacle);
      return !obstacle;
    },
  };
}
