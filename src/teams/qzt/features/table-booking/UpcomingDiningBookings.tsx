import { useGetDiningVisitsQuery } from '@core/features/dining/requests';
import { VisitStatus } from '@core/features/dining/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { pluralizeUnit } from '@core/services/text/words';
import { formatDate } from '@core/services/time/date-pattern';
import { parsePlaceTime } from '@core/services/time/date-time';
import { LinkRow, RowGroup } from '@kit/screen/rows';

/** The tables that the member has booked and not yet taken. */
export default function UpcomingDiningBookings() {
  const { navigateTo } = useZelkNavigation();
  const { data } = useGetDiningVisitsQuery(undefined, { refetchOnMountOrArgChange: true, refetchOnFocus: true });
  const upcoming = data?.visits.filter(({ visit }) => visit.status === VisitStatus.PreArrival) ?? [];
  if (upcoming.length === 0) return null;
  return (
    <RowGroup title="Your reservations">
      {upcoming.map(({ visit: { id, merchantId, merchantName, startsAt, partySize } }) => (
        <LinkRow
          key={id}
          icon="fork-knife-regular"
          title={merchantName}
          note={`${formatDate(parsePlaceTime(startsAt), 'ddd, MMM D, h:mm A')} · ${pluralizeUnit({ count: partySize, singularUnitName: 'guest', showCount: true })}`}
          onPress={() => navigateTo('RestaurantDetails', { merchantId })}
        />
      ))}
    </RowGroup>
  );
}
