import { keepLostBookingRead, useLostBookingsRead } from '@app/shared/notices/lost-bookings-read';
import type { AmenityReservation } from '@core/features/amenities/types';
import { useGetPackagesQuery } from '@core/features/resident-services/requests';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useTimestamp } from '@core/services/time/use-time';
import { Row } from '@kit/layout/Row';
import { Caret, ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import { usePartnerHome, useResidency } from '../../../parts/service-page';
import { useGetAmenityBookingsQuery } from '../../amenities/requests';
import { isActive, whenOf } from '../../amenities/rules';
import { ReservationBadge } from '../../amenities/tiles';
import { RequestItem, useMaintenanceRequests } from '../../maintenance/RequestItem';
import { isWaiting } from '../../packages/rules';

export function useHomeNews() {
  const home = useResidency();
  // Packages arrive and bookings are approved while the app is away.
  const options = { skip: !usePartnerHome(), refetchOnFocus: true };
  const packages = useGetPackagesQuery(home, { ...options, skip: options.skip || !home.residentUuid });
  const requests = useMaintenanceRequests();
  const bookings = useGetAmenityBookingsQuery(home.propertyUuid, options);
  return {
    packages: packages.currentData?.filter(isWaiting) ?? [],
    requests: requests.currentData?.requests.filter(({ isDone }) => !isDone) ?? [],
    allBookings: bookings.currentData ?? [],
    isLoading: packages.isLoading || requests.isLoading || bookings.isLoading,
  };
}

export function WaitingForYou() {
  const { navigateTo } = useZelkNavigation();
  const now = useTimestamp({ every: 60_000 });
  const { packages, requests, allBookings } = useHomeNews();
  const readIds = useLostBookingsRead();
  /** Declined or canceled by the property. */
  const isNewlyLost = (booking: AmenityReservation) =>
    Date.parse(booking.endsAt) > now && !isActive(booking, now) && !readIds.includes(booking.id);
  // Only two are shown, and that one won't take place is news.
  const bookings = [...allBookings.filter(isNewlyLost), ...allBookings.filter((booking) => isActive(booking, now))];
  function openBooking(booking: AmenityReservation) {
    if (isNewlyLost(booking)) keepLostBookingRead(booking.id);
    navigateTo('AmenitiesList');
  }
  if (packages.length + requests.length + bookings.length === 0) return null;
  return (
    <RowGroup title="Happening at home">
      {packages.length > 0 && (
        <LinkRow
          icon="package-regular"
          title={packages.length === 1 ? '1 package is waiting' : `${packages.length} packages are waiting`}
          onPress={() => navigateTo('MyPackages')}
        />
      )}
      {requests.slice(0, 2).map((request) => (
        <RequestItem key={request.id} request={request} onPress={() => navigateTo('MaintenanceRequests')} />
      ))}
      {bookings.slice(0, 2).map((booking) => (
        <ItemRow
          key={booking.id}
          icon="calendar-blank-regular"
          title={booking.experience.title}
          note={whenOf(booking)}
          trailing={
            <Row alignItems="center" style={{ gap: 8 }}>
              {booking.status !== 'APPROVED' && <ReservationBadge status={booking.status} />}
              <Caret />
            </Row>
          }
          onPress={() => openBooking(booking)}
        />
      ))}
    </RowGroup>
  );
}
