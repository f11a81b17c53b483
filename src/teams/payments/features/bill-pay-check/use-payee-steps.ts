import { selectResidentUnit } from '@core/features/residence/selectors';
import { clearLandlordForm } from '@core/features/residence/state';
import { useAppDispatch } from '@core/features/store/hooks';
import type { PlainRouteName } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';

/** Goes to the next step of the payee's details, or back to the confirmation if the step was opened from there. */
export function useNextStep(next: PlainRouteName) {
  const { navigation, navigateTo, goBack } = useZelkNavigation();
  return () => {
    const previous = navigation.getState()?.routes.at(-2);
    if (previous?.name === 'BillPayCheckConfirmation') goBack();
    else navigateTo(next);
  };
}

/** The payee that checks go to. Edits that were never confirmed are dropped, so that no screen shows them as saved. */
export function useSavedPayee() {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  useEffect(() => {
    if (isFocused) dispatch(clearLandlordForm());
  }, [isFocused, dispatch]);
  const landlord = useSelector(selectResidentUnit)?.landlord;
  return landlord?.name && landlord.address
    ? { ...landlord, name: landlord.name, address: landlord.address }
    : undefined;
}
