import { useAppDispatch } from '@core/features/store/hooks';
import type { DollarAmount } from '@core/services/format/money';
import { SearchCount } from '@kit/screen/SearchCount';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import type { HotelRatePromo } from '@travel/hotels/content';
import { HotelRoomType } from '@travel/hotels/enums';
import type { Hotel, HotelRoom } from '@travel/hotels/types';
import { hotelChangeStrings } from '@travel/texts/hotels';
import { useState } from 'react';
import { type HotelStay, refreshHotel } from '../../hotel-search/requests';
import { useRateChoice } from '../use-rate-choice';
import { LoadingRooms } from './loading';
import { type RoomSize, RoomSizeSelector } from './RoomSizeSelector';
import { RoomCard } from './rooms';

const SIZES: readonly (RoomSize & { id: HotelRoomType })[] = [
  { id: HotelRoomType.ALL, name: 'All rooms' },
  { id: HotelRoomType.QUEEN, name: 'Queen' },
  { id: HotelRoomType.DOUBLE, name: 'Double' },
  { id: HotelRoomType.KING, name: 'King' },
  { id: HotelRoomType.SUITE, name: 'Suites' },
];

function isOfSize({ name, bedTypes }: HotelRoom, size: HotelRoomType): boolean {
  if (size === HotelRoomType.ALL) return true;
  if (size === HotelRoomType.SUITE) return /suite/i.test(name);
  return Boolean(bedTypes?.some(({ type }) => type.toLowerCase() === size));
}

interface Props {
  hotel?: Hotel;
  stay: HotelStay;
  numNights: number;
  ratePromos: HotelRatePromo[];
  isFetching: boolean;
  tripId?: string;
  /** The booking that is being changed, whose price the rates are compared with. */
  replaced?: { quoteId: string; total?: DollarAmount };
  showFees: boolean;
  onChangeDates: () => void;
}

function getPricesNote(showFees: boolean, isChange: boolean) {
  if (isChange) return hotelChangeStrings.PRICE_NOTE;
  return showFees ? 'Prices are for your whole stay, with taxes and fees.' : 'Prices are before taxes and fees.';
}

function Rooms({ hotel, stay, isFetching, tripId, replaced, onChangeDates, ...card }: Props) {
  const dispatch = useAppDispatch();
  const [size, setSize] = useState<HotelRoomType>(HotelRoomType.ALL);
  const choose = useRateChoice({ hotelId: hotel?.id ?? '', tripId, oldQuoteId: replaced?.quoteId });
  if (isFetching || !hotel) return <LoadingRooms />;
  const { rooms } = hotel;
  if (!rooms) {
    return (
      <ErrorState
        title="We couldn’t load rooms for these dates"
        onRetry={() => dispatch(refreshHotel(hotel.id))}
        error={undefined}
      />
    );
  }
  if (rooms.length === 0) {
    return (
      <EmptyState
        icon="hotel-bed-regular"
        title="No rooms for these dates"
        text="Try other dates, or fewer guests in each room."
        action={{ label: 'Change dates', onPress: onChangeDates }}
      />
    );
  }
  const sizes = SIZES.filter(({ id }) => rooms.some((room) => isOfSize(room, id)));
  // Other dates may not have the size that was chosen.
  const shown = sizes.some(({ id }) => id === size) ? size : HotelRoomType.ALL;
  const shownRooms = rooms.filter((room) => isOfSize(room, shown));
  return (
    <Box gap="between-lg">
      {sizes.length > 2 && (
        <RoomSizeSelector
          key={sizes.map(({ id }) => id).join()}
          options={sizes}
          defaultValue={shown}
          onChange={(id) => setSize(id as HotelRoomType)}
        />
      )}
      <Secondary.Xs>{getPricesNote(card.showFees, replaced?.total !== undefined)}</Secondary.Xs>
      <SearchCount search={shown} count={shownRooms.length} />
      {shownRooms.map((room) => (
        <RoomCard
          key={room.rates[0]?.id ?? room.name}
          {...card}
          room={room}
          checkInDate={stay.checkInDate}
          replacedTotal={replaced?.total}
          onChoose={choose}
        />
      ))}
    </Box>
  );
}

/** The rooms tab: every room that is free for the stay, with its rates. */
export const HotelRoomSelections = (props: Props) => (
  <>
    <SearchCount
      search={JSON.stringify(props.stay)}
      count={props.isFetching ? undefined : props.hotel?.rooms?.length}
    />
    <Rooms {...props} />
  </>
);
