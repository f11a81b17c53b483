import { inNetworkSelector } from '@core/features/residence/selectors';
import { isCardholderSelector } from '@core/features/user/selectors';
import { useSelector } from 'react-redux';

/** A cardholder whose home is outside the network pays it with the program's card. */
export function usePayment() {
  const isCardholder = useSelector(isCardholderSelector);
  const isInNetwork = useSelector(inNetworkSelector);
  return { isOONAppPayment: isCardholder && !isInNetwork };
}
