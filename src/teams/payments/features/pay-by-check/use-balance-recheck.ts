import { usePaymentButtons } from '@app/shared/home/use-payment-buttons';
import { recheckHome } from '@core/features/residence/recheck-home';
import { selectUnitUuid } from '@core/features/residence/selectors';
import { toCents } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { fetchBalanceDue } from '../housing-checkout/submission/recheck';

/**
 * Taking photos takes a while, and autopay or another phone may pay meanwhile. Whoever has been told may still send the
 * check. It counts for the home that it was started for, whose balance can't be read once another is selected.
 */
export function useBalanceRecheck() {
  const [unitUuid] = useState(useSelector(selectUnitUuid));
  const known = useRef(usePaymentButtons().totalBalanceValue);
  return async () => {
    const before = known.current;
    const now = (await recheckHome(unitUuid)) ? before : ((await fetchBalanceDue()) ?? before);
    known.current = now;
    if (toCents(now) === toCents(before)) return undefined;
    return `Your balance due changed from ${toCurrencyString(before)} to ${toCurrencyString(now)}.`;
  };
}
