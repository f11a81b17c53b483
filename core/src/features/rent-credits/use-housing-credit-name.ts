import { useSelector } from 'react-redux';
import { isAuthenticatedSelector } from '../auth/selectors';
import { useCurrentUnit } from '../residence/use-current-unit';
import { useProperty } from '../residence/use-property';

/** What members call the credit that points buy toward their next rent or mortgage payment. */
export function useHousingCreditName() {
  // The home isn't loaded until a screen needs it.
  useCurrentUnit({ skip: !useSelector(isAuthenticatedSelector) });
  return useProperty().isRental ? 'Rent credit' : 'Payment credit';
}
