import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { toCalendarDate } from '@core/services/time/calendar-date';
import { CommonActions } from '@react-navigation/native';
import { addDays } from 'date-fns/addDays';

const TRAVEL_HOME = CommonActions.reset({
  index: 0,
  routes: [{ name: 'HomeTabs', state: { routes: [{ name: 'TravelHome' }] } }],
});

/** A booking that was opened by a link has no screen beneath it; back then leads to the Travel tab. */
export function useSafeGoBack() {
  const { canGoBack, goBack, navigation } = useZelkNavigation();
  return { handleSafeGoBack: () => (canGoBack() ? goBack() : navigation.dispatch(TRAVEL_HOME)) };
}

/** Opens the page of a hotel that is already booked, for a look around. */
export function useOpenBookedHotel() {
  const { navigateTo } = useZelkNavigation();
  return (hotelId = '') => {
    const today = new Date();
    navigateTo('Hotel', {
      hotelId,
      hideRoomSelector: true,
      checkInDate: toCalendarDate(addDays(today, 1)),
      checkOutDate: toCalendarDate(addDays(today, 2)),
      numGuestAdults: 1,
      childrenAges: [],
      numRooms: 1,
    });
  };
}
