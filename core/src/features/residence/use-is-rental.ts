import { useSelector } from 'react-redux';
import { isAuthenticatedSelector } from '../auth/selectors';
import { useCheckoutSettings } from '../bill-pay/use-checkout-settings';
import { useCurrentUnit } from './use-current-unit';

/** Whether texts should speak of rent or of a mortgage. Loads the home, which may not be until a screen needs it. */
export function useIsRental() {
  useCurrentUnit({ skip: !useSelector(isAuthenticatedSelector) });
  return useCheckoutSettings().isRental;
}
