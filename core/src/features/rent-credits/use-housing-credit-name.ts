import { useIsRental } from '../residence/use-is-rental';

/** What members call the credit that points buy toward their next rent or mortgage payment. */
export const useHousingCreditName = () => (useIsRental() ? 'Rent credit' : 'Payment credit');
