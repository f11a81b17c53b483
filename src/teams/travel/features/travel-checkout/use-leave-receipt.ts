import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { StackActions } from '@react-navigation/native';
import { isTripScreen } from './open-booking';

/** Leads on from the end of a booking: to the trip that it was made for, where more may be left to book, or home. */
export function useLeaveReceipt() {
  const { navigation } = useZelkNavigation();
  return () => {
    const trip = navigation.getState()?.routes.findLast(({ name }) => isTripScreen(name));
    if (trip) navigation.dispatch(StackActions.popTo(trip.name, trip.params));
    else navigation.popToTop();
  };
}
