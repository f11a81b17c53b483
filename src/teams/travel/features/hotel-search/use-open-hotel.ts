import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import type { Hotel } from '@travel/hotels/types';
import { useHotelSearchContext } from './HotelSearchProvider';

/** Opens a found hotel for the stay that was searched. */
export function useOpenHotel() {
  const { navigateTo } = useZelkNavigation();
  const { stay, tripId } = useHotelSearchContext();
  return ({ id }: Pick<Hotel, 'id'>) => navigateTo('Hotel', { hotelId: id, ...stay, tripId });
}
