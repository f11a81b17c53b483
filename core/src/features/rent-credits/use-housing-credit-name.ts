import { useSelector } from 'react-redux';
import { selectMortgageLoanUuid } from '../residence/selectors';
import { useIsRental } from '../residence/use-is-rental';

/**
 * What members call the credit that points buy toward their next rent or mortgage payment. Undefined for a loan that is
 * paid at its servicer: it takes no credit, and points toward additional principal alone.
 */
export function useHousingCreditName() {
  const isRental = useIsRental();
  if (useSelector(selectMortgageLoanUuid)) return undefined;
  return isRental ? 'Rent credit' : 'Payment credit';
}
