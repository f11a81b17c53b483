import { BrandUpdateContainer } from '@app/shared/app-update/BrandUpdateContainer';
import { ConfirmedAction } from '@app/shared/sheets/ConfirmedAction';
import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import type { Amenity, AmenityReservation } from '@core/features/amenities/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useTimestamp } from '@core/services/time/use-time';
import { sortBy } from '@core/services/utilities/sort-by';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { useState } from 'react';
import { DetailRow, ServicePage, ServiceSheet, showFailure, useResidency } from '../../parts/service-page';
import { formatParty, formatStart } from './format';
import { showReservation, useGetAmenitiesQuery, useGetAmenityBookingsQuery } from './requests';
import { getAmenityImageUrls, getSpotTitle, isActive, isEvent, isOpenAccessAmenity, whenWithYear } from './rules';
import { getRemainingCapacity, rangeOf } from './slots';
import { useBookingLookUp, useCancelBooking } from './submissions';
import { AmenitiesTile, MyReservationsList, PastReservationsList, ReservationBadge } from './tiles';
import { useDismissAmenityFlow } from './use-dismiss-amenity-flow';

const NOT_CANCELED = 'We couldn’t cancel this reservation.';

function ReservationSheet({
  booking,
  spot,
  now,
  onClose,
}: {
  booking: AmenityReservation;
  spot?: string;
  now: number;
  onClose: () => void;
}) {
  const dispatch = useAppDispatch();
  const { propertyUuid } = useResidency();
  const { submit, isSubmitting, refusal } = useCancelBooking(booking.id);
  async function cancel() {
    const outcome = await submit('Canceled by resident');
    if (outcome.kind === 'refused') showFailure(getErrorMessage(outcome.error, NOT_CANCELED));
    if (outcome.kind !== 'accepted') return;
    dispatch(showReservation(propertyUuid, { ...booking, status: 'CANCELLED' }));
    onClose();
    showToast({ title: 'Reservation canceled', type: 'positive', animationType: 'TOP' });
  }
  return (
    <ServiceSheet title={booking.experience.title || 'Amenity'} onClose={onClose}>
      <Box alignItems="flex-start">
        <ReservationBadge status={booking.status} />
      </Box>
      <DetailRow label="When" value={whenWithYear(booking)} />
      <DetailRow label="Spot" value={spot} />
      <DetailRow label="Party size" value={formatParty(booking.guests)} />
      {isActive(booking, now) && (
        <ConfirmedAction
          label="Cancel reservation"
          question="Cancel this reservation?"
          text="Your time will open up for your neighbors."
          confirmLabel="Yes, cancel it"
          isLoading={isSubmitting}
          error={refusal && getErrorMessage(refusal, NOT_CANCELED)}
          onConfirm={cancel}
        />
      )}
    </ServiceSheet>
  );
}

const NoAmenities = () => <EmptyState icon="swimming-pool-regular" title="No amenities to book yet" />;

function Sections({ amenities, now }: { amenities: Amenity[]; now: number }) {
  const { navigateTo } = useZelkNavigation();
  const spaces = amenities.filter((amenity) => !isEvent(amenity));
  const events = amenities
    .filter(isEvent)
    .flatMap((amenity) => {
      const open =
        amenity.occurrences?.filter((one) => rangeOf(one).start > now && getRemainingCapacity(one) > 0) ?? [];
      const [next] = sortBy(open, (one) => rangeOf(one).start);
      return next ? { amenity, start: rangeOf(next).start, occurrenceId: next.occurrence.occurrenceId } : [];
    })
    .sort((one, other) => one.start - other.start);
  const tile = (amenity: Amenity, subtitle?: string, occurrenceId?: string) => (
    <AmenitiesTile
      key={amenity.id}
      title={amenity.title}
      subtitle={subtitle}
      description={amenity.shortDescription}
      imageUrl={getAmenityImageUrls(amenity)[0]}
      showCaret
      onPress={() => navigateTo('AmenityDetail', { amenityId: amenity.id, occurrenceId })}
    />
  );
  if (spaces.length + events.length === 0) return <NoAmenities />;
  return (
    <>
      {spaces.length > 0 && (
        <RowGroup title="In your building">
          {spaces.map((amenity) => tile(amenity, isOpenAccessAmenity(amenity) ? 'No booking needed' : undefined))}
        </RowGroup>
      )}
      {events.length > 0 && (
        <RowGroup title="Upcoming events">
          {events.map(({ amenity, start, occurrenceId }) =>
            tile(amenity, formatStart(start, amenity.timezone), occurrenceId),
          )}
        </RowGroup>
      )}
    </>
  );
}

function Amenities() {
  const dismiss = useDismissAmenityFlow();
  const { propertyUuid } = useResidency();
  const amenities = useGetAmenitiesQuery(propertyUuid);
  const bookings = useGetAmenityBookingsQuery(propertyUuid, { refetchOnMountOrArgChange: true, refetchOnFocus: true });
  // Reservations that came later would push the amenities away from a press.
  const isWaiting = useBriefWait(amenities.isLoading || bookings.isLoading);
  const submission = useBookingLookUp();
  const now = useTimestamp({ every: 60_000 });
  const [shownId, setShownId] = useState<string>();
  const all = bookings.currentData ?? [];
  const upcoming = all.filter(({ endsAt }) => Date.parse(endsAt) > now);
  const past = all.filter((booking) => !upcoming.includes(booking)).reverse();
  const shown = all.find(({ id }) => id === shownId);
  const showBooking = (_amenityId: string, bookingId: string) => setShownId(bookingId);
  return (
    <Page title="Amenities" onLeave={dismiss} onRefresh={() => Promise.all([amenities.refetch(), bookings.refetch()])}>
      <OpenAttemptNotice
        submission={submission}
        noun="booking"
        advice="Check your reservations before you book again."
      />
      {isWaiting ? (
        <LoadingRowGroup count={4} />
      ) : (
        <>
          <QueryView query={bookings} errorTitle="We couldn’t load your reservations" loading={null}>
            {() => <MyReservationsList bookings={upcoming} onBookingPress={showBooking} />}
          </QueryView>
          <QueryView query={amenities} errorTitle="We couldn’t load the amenities" empty={<NoAmenities />}>
            {(list) => <Sections amenities={list} now={now} />}
          </QueryView>
          <PastReservationsList bookings={past} onBookingPress={showBooking} />
        </>
      )}
      {shown && (
        <ReservationSheet
          booking={shown}
          spot={getSpotTitle(shown, amenities.currentData)}
          now={now}
          onClose={() => setShownId(undefined)}
        />
      )}
    </Page>
  );
}

export default function AmenitiesListScreen() {
  return (
    <ServicePage>
      <BrandUpdateContainer screenName="AmenitiesList">
        <Amenities />
      </BrandUpdateContainer>
    </ServicePage>
  );
}
