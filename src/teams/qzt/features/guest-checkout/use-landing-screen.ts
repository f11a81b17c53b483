import { useTask } from '@app/shared/tasks/use-task';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { diningApi, useLazyGetPublicChecksQuery } from '@core/features/dining/requests';
import { useGetMerchantEntityQuery } from '@core/features/merchants/requests';
import { selectCheck } from '@core/features/restaurants/guest-checkout-state';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useRouteParams, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { forgetFinished } from '@core/services/submission/finished-screens';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { isOpen } from '../dining-checkout/open-visits';
import { nameGuestPayment } from './use-pay-guest-check';

/** The restaurant and the check number, and the way from them to the check. */
export function useLandingScreen() {
  const dispatch = useAppDispatch();
  const params = useRouteParams<'GuestCheckout'>();
  const [merchantId, setMerchantId] = useState(params?.merchantId ?? '');
  const [checkNumber, setCheckNumber] = useState(params?.checkNumber ?? '');
  const [problem, setProblem] = useState<{ field: 'restaurant' | 'number'; text: string }>();
  const [findChecks] = useLazyGetPublicChecksQuery();
  const search = useTask();
  const isMember = useSelector(isAuthenticatedSelector);
  const { moveOnTo } = useZelkNavigation();
  const { currentData: restaurant } = useGetMerchantEntityQuery({ merchantId }, { skip: !merchantId });
  const name = restaurant?.entityData.name ?? 'this restaurant';

  async function readVisits() {
    const query = diningApi.endpoints.getDiningVisits.initiate(undefined, { forceRefetch: true, subscribe: false });
    return isMember ? (await dispatch(query)).data?.visits : undefined;
  }

  async function findCheck(displayNumber: string) {
    const [{ data, isError, error }, visits] = await Promise.all([
      findChecks({ merchantId, displayNumber }),
      readVisits(),
    ]);
    const check = data?.checks.find((found) => found.displayNumber === displayNumber);
    if (!check || isError) {
      const text = isError
        ? getErrorMessage(error, 'We couldn’t look up your check. Please try again.')
        : `We couldn’t find check ${displayNumber} at ${name}. Check the number.`;
      return setProblem({ field: 'number', text });
    }
    // Members pay the check of their own visit from their wallet, and earn points. A table may have others.
    const own = visits?.find((visit) => isOpen(visit) && visit.checks[0]?.id === check.id);
    if (own) return moveOnTo('DiningCheckoutStack', { visitId: own.visit.id });
    // Whoever has paid a part and comes back with Forward is on the same screen, and may pay another part.
    forgetFinished(nameGuestPayment(check.id));
    dispatch(selectCheck(check));
  }

  async function viewCheck() {
    const displayNumber = checkNumber.replace(/^\s*#?\s*|\s+$/g, '');
    if (!merchantId) return setProblem({ field: 'restaurant', text: 'Choose your restaurant first' });
    if (!displayNumber) return setProblem({ field: 'number', text: 'Enter the number on your check' });
    setProblem(undefined);
    await search.run(() => findCheck(displayNumber));
  }

  return {
    restaurant,
    checkNumber,
    problem,
    isSearching: search.isRunning,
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
