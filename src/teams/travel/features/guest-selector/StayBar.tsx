import { pluralizeUnit } from '@core/services/text/words';
import { formatDateInterval } from '@travel/hotels/stays';
import { DataItem, DataItemLabel, DataItemValue, RoomDatesAndGuestContainer } from './parts/layout';

interface Props {
  checkInDate: string;
  checkOutDate: string;
  numGuests: number;
  numRooms: number;
  onPressDates: () => void;
  onPressGuests: () => void;
}

/** The dates, guests and rooms that a hotel's prices are for, each of which can be changed. */
export const StayBar = ({ checkInDate, checkOutDate, numGuests, numRooms, onPressDates, onPressGuests }: Props) => (
  <RoomDatesAndGuestContainer>
    <DataItem onPress={onPressDates}>
      <DataItemLabel>Dates</DataItemLabel>
      <DataItemValue>{formatDateInterval(checkInDate, checkOutDate, false)}</DataItemValue>
    </DataItem>
    <DataItem last onPress={onPressGuests}>
      <DataItemLabel>{pluralizeUnit({ count: numRooms, singularUnitName: 'room', showCount: true })}</DataItemLabel>
      <DataItemValue>{pluralizeUnit({ count: numGuests, singularUnitName: 'guest', showCount: true })}</DataItemValue>
    </DataItem>
  </RoomDatesAndGuestContainer>
);
