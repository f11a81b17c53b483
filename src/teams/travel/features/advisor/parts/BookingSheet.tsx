import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { DAY_AND_TIME } from '@core/services/time/date-pattern';
import { Button } from '@kit/controls/buttons/Button';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { formatTravelTime } from '@travel/dates';
import { getHotelBookingDetails } from '@travel/hotels/stays';
import { getBookableItemGroups } from '@travel/trips/recommendations-proposal';
import type { ItineraryItem, Trip } from '@travel/trips/types';
import type { RefObject } from 'react';
import { getFlightPrice, getHotelPrice, useBooking } from '../use-booking';
import { getItemName } from './RecommendationCard';

const toTitle = (name: string) => name.charAt(0).toUpperCase() + name.slice(1);

const joinKnown = (...parts: string[]) => parts.filter(Boolean).join(' • ');

function describe({ flightRecommendation, hotelRecommendation }: ItineraryItem): string {
  if (flightRecommendation) {
    const departure = flightRecommendation.offerDetails.slices[0].segments[0]?.departingAt;
    return joinKnown(formatTravelTime(departure, 'ddd, MMM D'), getFlightPrice(flightRecommendation));
  }
  if (!hotelRecommendation) return '';
  const { checkInDate, checkOutDate } = hotelRecommendation.quoteDetails.stayDetails;
  return joinKnown(getHotelBookingDetails(checkInDate, checkOutDate).datesText, getHotelPrice(hotelRecommendation));
}

interface Props {
  ref: RefObject<SheetHandle | null>;
  trip: Trip;
}

/** What the member has accepted: flights and hotels lead to their checkouts. */
export function BookingSheet({ ref, trip }: Props) {
  const { bookableItems, offlineItems } = getBookableItemGroups(trip);
  const { openingItemId, book } = useBooking(trip.id);
  const close = () => ref.current?.close();
  return (
    <SheetPartial
      ref={ref}
      accessibilityLabel="Book your trip"
      head={<SheetCloseToolBar title="Book your trip" onClose={close} />}
    >
      <Box gap="between-2xl" pb="padding-4xl">
        {bookableItems.length + offlineItems.length === 0 && (
          <Secondary.Sm>There’s nothing left to book. Accept another idea to see it here.</Secondary.Sm>
        )}
        {bookableItems.length > 0 && (
          <RowGroup title="Book in the app">
            {bookableItems.map((item) => (
              <ItemRow
                key={item.id}
                icon={item.flightRecommendation ? 'airplane-tilt-regular' : 'bed-regular'}
                title={toTitle(getItemName(item))}
                note={describe(item)}
                trailing={
                  <Button
                    content="Book"
                    accessibilityLabel={`Book ${getItemName(item)}`}
                    size="small"
                    isLoading={openingItemId === item.id}
                    isDisabled={openingItemId !== undefined && openingItemId !== item.id}
                    onPress={() => void book(item).then((isOpen) => isOpen && close())}
                  />
                }
              />
            ))}
          </RowGroup>
        )}
        {offlineItems.length > 0 && (
          <Box gap="between-sm">
            <RowGroup title="On your itinerary">
              {offlineItems.map((item) => (
                <ItemRow
                  key={item.id}
                  icon="ticket-regular"
                  title={item.activity?.title ?? getItemName(item)}
                  note={formatTravelTime(item.datetime, DAY_AND_TIME)}
                />
              ))}
            </RowGroup>
            <Secondary.Xs>These can’t be booked in the app. Ask your advisor to reserve them for you.</Secondary.Xs>
          </Box>
        )}
      </Box>
    </SheetPartial>
  );
}
