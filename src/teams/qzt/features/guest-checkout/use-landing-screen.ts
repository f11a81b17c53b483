import { useLazyGetPublicChecksQuery } from '@core/features/dining/requests';
import { useGetMerchantEntityQuery } from '@core/features/merchants/requests';
import { selectCheck } from '@core/features/restaurants/guest-checkout-state';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useRouteParams } from '@core/services/navigation/use-zelk-navigation';
import { forgetFinished } from '@core/services/submission/finished-screens';
import { useState } from 'react';
import { nameGuestPayment } from './use-pay-guest-check';

/** The restaurant and the check number, and the way from them to the check. */
export function useLandingScreen() {
  const dispatch = useAppDispatch();
  const params = useRouteParams<'GuestCheckout'>();
  const [merchantId, setMerchantId] = useState(params?.merchantId ?? '');
  const [checkNumber, setCheckNumber] = useState(params?.checkNumber ?? '');
  const [problem, setProblem] = useState<{ field: 'restaurant' | 'number'; text: string }>();
  const [findChecks, { isFetching: isSearching }] = useLazyGetPublicChecksQuery();
  const { currentData: restaurant } = useGetMerchantEntityQuery({ merchantId }, { skip: !merchantId });
  const name = restaurant?.entityData.name ?? 'this restaurant';

  async function viewCheck() {
    const displayNumber = checkNumber.replace(/^\s*#?\s*|\s+$/g, '');
    if (!merchantId) return setProblem({ field: 'restaurant', text: 'Choose your restaurant first' });
    if (!displayNumber) return setProblem({ field: 'number', text: 'Enter the number on your check' });
    setProblem(undefined);
    const { data, isError, error } = await findChecks({ merchantId, displayNumber });
    const check = data?.checks.find((found) => found.displayNumber === displayNumber);
    if (check && !isError) {
      // Whoever has paid a part and comes back with Forward is on the same screen, and may pay another part.
      forgetFinished(nameGuestPayment(check.id));
      dispatch(selectCheck(check));
    } else {
      const text = isError
        ? getErrorMessage(error, 'We couldn’t look up your check. Please try again.')
        : `We couldn’t find check ${displayNumber} at ${name}. Check the number.`;
      setProblem({ field: 'number', text });
    }
  }

  return {
    restaurant,
    checkNumber,
    problem,
    isSearching,
    viewCheck,
    setCheckNumber(text: string) {
      setProblem(undefined);
      setCheckNumber(text);
    },
    setRestaurant(id: string) {
      setProblem(undefined);
      setMerchantId(id);
    },
  };
}
