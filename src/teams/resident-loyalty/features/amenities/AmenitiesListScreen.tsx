import { BrandUpdateContainer } from '@app/teams/brand-marketing/features/app-update/parts/BrandUpdateContainer';
import type { AmenityReservation } from '@core/features/amenities/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useSubmission } from '@core/services/submission/use-submission';
import { useTimestamp } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { useState } from 'react';
import { DetailRow, ServicePage, ServiceSheet, showFailure, useResidency } from '../../parts/service-page';
import { useCancelAmenityBookingMutation, useGetAmenitiesQuery, useGetAmenityBookingsQuery } from './requests';
import { AmenitiesTile, isActive, whenOf } from './tiles';

function ReservationSheet({
  booking,
  canCancel,
  onClose,
}: {
  booking: AmenityReservation;
  canCancel: boolean;
  onClose: () => void;
}) {
  const [cancelBooking] = useCancelAmenityBookingMutation();
  const { submit, isSubmitting } = useSubmission({
    name: 'amenity-cancellation',
    hasNoKey: true,
    send: (bookingId: string) => cancelBooking({ bookingId, reason: 'Canceled by resident' }).unwrap(),
    readAnswer: ({ status }) => (status === 'CANCELLED' ? 'accepted' : 'unknown'),
  });
  async function cancel() {
    const outcome = await submit(booking.id);
    if (outcome.kind === 'accepted') onClose();
    if (outcome.kind === 'refused') showFailure('We couldn’t cancel this reservation.');
  }
  return (
    <ServiceSheet title={booking.experience.title} onClose={onClose}>
      <DetailRow label="When" value={whenOf(booking)} />
      <DetailRow label="Party size" value={String(booking.guests)} />
      {canCancel && (
        <Button
          behavior="fill"
          content="Cancel reservation"
          color="destructive"
          isLoading={isSubmitting}
          onPress={cancel}
        />
      )}
    </ServiceSheet>
  );
}

function Amenities() {
  const { navigateTo } = useZelkNavigation();
  const { propertyUuid } = useResidency();
  const amenities = useGetAmenitiesQuery(propertyUuid);
  const bookings = useGetAmenityBookingsQuery(propertyUuid);
  const now = useTimestamp({ every: 60_000 });
  const [shown, setShown] = useState<AmenityReservation>();
  const upcoming = bookings.currentData?.filter(({ endsAt }) => Date.parse(endsAt) > now) ?? [];
  const past = bookings.currentData?.filter((booking) => !upcoming.includes(booking)) ?? [];
  return (
    <Page title="Amenities" onRefresh={() => Promise.all([amenities.refetch(), bookings.refetch()])}>
      {bookings.isError && <ErrorText>We couldn’t load your reservations. Pull down to try again.</ErrorText>}
      {upcoming.length > 0 && (
        <RowGroup title="My Reservations">
          {upcoming.map((booking) => (
            <AmenitiesTile
              key={booking.id}
              amenity={booking.experience}
              note={whenOf(booking)}
              status={booking.status}
              onPress={() => setShown(booking)}
            />
          ))}
        </RowGroup>
      )}
      <QueryView
        query={amenities}
        errorTitle="We couldn’t load the amenities"
        empty={<EmptyState icon="swimming-pool-regular" title="No amenities to book yet" />}
      >
        {(all) => (
          <RowGroup title="In your building">
            {all.map((amenity) => (
              <AmenitiesTile
                key={amenity.id}
                amenity={amenity}
                note={amenity.shortDescription}
                onPress={() => navigateTo('AmenityDetail', { amenityId: amenity.id })}
              />
            ))}
          </RowGroup>
        )}
      </QueryView>
      {past.length > 0 && (
        <RowGroup title="Past Reservations">
          {past.map((booking) => (
            <AmenitiesTile
              key={booking.id}
              amenity={booking.experience}
              note={whenOf(booking)}
              onPress={() => setShown(booking)}
            />
          ))}
        </RowGroup>
      )}
      {shown && (
        <ReservationSheet booking={shown} canCancel={isActive(shown, now)} onClose={() => setShown(undefined)} />
      )}
    </Page>
  );
}

export default function AmenitiesListScreen() {
  return (
    <ServicePage service="AMENITIES">
      <BrandUpdateContainer screenName="AmenitiesList">
        <Amenities />
      </BrandUpdateContainer>
    </ServicePage>
  );
}
