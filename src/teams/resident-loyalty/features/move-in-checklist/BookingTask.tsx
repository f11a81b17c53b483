import type { AmenityReservation } from '@core/features/amenities/types';
import type { ChecklistAmenity, ChecklistItem, ItemKey } from '@core/features/move-in-checklist/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { ErrorText } from '@kit/screen/ErrorText';
import { type QueryResult, QueryView } from '@kit/screen/QueryView';
import { ItemRow } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useResidency } from '../../parts/service-page';
import { useGetAmenityBookingsQuery } from '../amenities/requests';
import { isActive, whenOf } from '../amenities/rules';
import { ReservationBadge } from '../amenities/tiles';
import { useGetChecklistAmenitiesQuery } from './requests';
import { useFinishBookingTask } from './use-finish-booking-task';

const ERROR_TITLE = 'We couldn’t load this task';

interface Props {
  item: ChecklistItem;
  task: ItemKey;
  onLeave: () => void;
}

interface AmenitiesProps extends Props {
  amenities: QueryResult<ChecklistAmenity[]>;
  bookings: AmenityReservation[];
}

function Amenities({ item, task, onLeave, amenities, bookings }: AmenitiesProps) {
  const { navigateTo } = useZelkNavigation();
  const now = useTimestamp({ every: 60_000 });
  const recorded = bookings.find(({ id }) => id === item.bookingId);
  // One that was declined or is past can't be kept, nor canceled for another.
  const heldId = recorded && !isActive(recorded, now) ? undefined : item.bookingId;
  const { finish, error, isLoading } = useFinishBookingTask(task, heldId);

  function book(amenityId: string) {
    const held = heldId && recorded?.experience.id === amenityId ? recorded : undefined;
    const former = held && {
      guests: held.guests,
      minutes: (Date.parse(held.endsAt) - Date.parse(held.startsAt)) / MINUTE_MS,
    };
    onLeave();
    navigateTo('AmenityDetail', { amenityId, task, replacesBookingId: heldId, former });
  }

  return (
    <QueryView
      query={amenities}
      errorTitle={ERROR_TITLE}
      empty={
        <EmptyState icon="calendar-blank-regular" title="Nothing to book yet" text="Ask your front desk for help." />
      }
    >
      {(list) =>
        list.map(({ id, name, propertyAddress, thumbnailUrl }) => {
          const own = bookings.filter(({ experience }) => experience.id === id);
          // One that was made outside the checklist can complete the task too, or one whose response was lost.
          const unrecorded = own.find((one) => one !== recorded && isActive(one, now));
          const booking = (!heldId && unrecorded) || own.find((one) => one === recorded);
          return (
            <Box key={id} gap="between-md">
              <ItemRow
                leading={<Thumbnail variant="image" size="lg" src={thumbnailUrl} />}
                title={name}
                note={booking ? whenOf(booking) : propertyAddress}
                trailing={booking && <ReservationBadge status={booking.status} />}
              />
              {heldId && (
                <Secondary.Sm>
                  {unrecorded
                    ? `You’re also booked for ${whenOf(unrecorded)}. If you use that time instead, we’ll cancel your current reservation.`
                    : 'You’ll keep this time until you book a new one.'}
                </Secondary.Sm>
              )}
              {error && <ErrorText>{error}</ErrorText>}
              {unrecorded && (
                <Button
                  behavior="fill"
                  size="large"
                  content={heldId ? 'Use the other time' : 'Use this reservation'}
                  isLoading={isLoading}
                  onPress={() => finish(unrecorded.id)}
                />
              )}
              <Button
                behavior="fill"
                size="large"
                color={unrecorded && 'secondary'}
                content={heldId ? 'Reschedule' : 'Choose a time'}
                onPress={() => book(id)}
              />
            </Box>
          );
        })
      }
    </QueryView>
  );
}

/** Until the reservations are read, one that was declined would seem to be held. */
export function BookingTask(props: Props) {
  const reservations = useGetAmenityBookingsQuery(useResidency().propertyUuid, { refetchOnMountOrArgChange: true });
  const amenities = useGetChecklistAmenitiesQuery(props.task.leaseId);
  return (
    <QueryView query={reservations} errorTitle={ERROR_TITLE}>
      {(bookings) => <Amenities {...props} amenities={amenities} bookings={bookings} />}
    </QueryView>
  );
}
