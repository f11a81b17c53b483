import { useCheckPayment } from '@core/features/bill-pay/check-details';
import { selectResidentUnit } from '@core/features/residence/selectors';
import { clearLandlordForm } from '@core/features/residence/state';
import type { LandlordForm } from '@core/features/residence/types';
import { useAppDispatch } from '@core/features/store/hooks';
import type { PlainRouteName } from '@core/services/navigation/route-params';
import { type ScreenNavigation, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';

/** Whether the step was opened from the confirmation, where Back gives the change up. */
const isCorrection = (navigation: ScreenNavigation) =>
  navigation.getState()?.routes.at(-2)?.name === 'BillPayCheckConfirmation';

/** Goes to the next step of the payee's details, or back to the confirmation if the step was opened from there. */
export function useNextStep(next: PlainRouteName) {
  const { navigation, navigateTo, goBack } = useZelkNavigation();
  return () => {
    if (isCorrection(navigation)) goBack();
    else navigateTo(next);
  };
}

/** Holds the details of a step that the member goes back from, for when they return to it. */
export function useKeepDetails() {
  const { navigation } = useZelkNavigation();
  const { updateCheckDetails } = useCheckPayment();
  return (details: LandlordForm) => {
    if (!isCorrection(navigation)) updateCheckDetails(details);
  };
}

/**
 * The payee that checks go to. Edits that were never confirmed are dropped, so that no screen shows them as saved. What was
 * typed of a first payee stays, because the member may only be looking at the other ways to pay. So does a change, while a
 * link has led here from its steps.
 */
export function useSavedPayee() {
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const isFocused = useIsFocused();
  const landlord = useSelector(selectResidentUnit)?.landlord;
  const payee =
    landlord?.name && landlord.address ? { ...landlord, name: landlord.name, address: landlord.address } : undefined;
  const hasPayee = payee !== undefined;
  useEffect(() => {
    const isBeingChanged = navigation.getState()?.routes.some(({ name }) => name.startsWith('BillPayCheck'));
    if (isFocused && hasPayee && !isBeingChanged) dispatch(clearLandlordForm());
  }, [isFocused, hasPayee, navigation, dispatch]);
  return payee;
}
