import { ScrollToBlockContext } from '@app/shared/merchant/page-scroll';
import type { MerchantProps } from '@app/shared/merchant/types';
import { useVisitsAt } from '@app/teams/qzt/parts/use-visits-at';
import { useAuth } from '@core/features/auth/selectors';
import { VisitStatusToCopy } from '@core/features/dining/types';
import { describeVisit } from '@core/features/dining/visit-texts';
import { useGetMerchantQuery } from '@core/features/merchants/requests';
import { getMerchantCatalogId } from '@core/features/merchants/rules';
import { useGetReservationAvailabilityQuery } from '@core/features/restaurants/requests';
import { getTimeWindow } from '@core/features/restaurants/reservation-times';
import { getBookingContent, normalizeBookingProviderName } from '@core/features/restaurants/reservations';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import { formatDate } from '@core/services/time/date-pattern';
import { EASTERN_TIMEZONE, parseInTimezone } from '@core/services/time/date-time';
import { MINUTE_MS } from '@core/services/time/durations';
import { useClock, useTimestamp } from '@core/services/time/use-time';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { SearchCount } from '@kit/screen/SearchCount';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary } from '@kit/screen/text';
import { useRoute } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent, useRef, useState } from 'react';
import { type HostInstance, StyleSheet, View } from 'react-native';
import { FilterControls } from './FilterControls';
import { DAY_ID, getDefaultPicks, keepPicksCurrent, toPlaceClock, type VisitParams } from './picks';
import { NoAvailabilityContent, PoweredBy, ResyContent, SlotAvailabilityContent } from './states';

/** Free tables go quickly. */
const MAX_AGE_SECONDS = 60;

const LoadingSlots = () => (
  <View accessible role="progressbar" aria-label="Checking for tables" style={styles.loading}>
    {[0, 1, 2].map((slot) => (
      <Skeleton key={slot} width={110} height={64} style={styles.slot} />
    ))}
  </View>
);

/** Undefined while they load, and where the partner only says that there are some. */
function countTables(content: ReturnType<typeof getBookingContent>) {
  if (content?.type === 'slots') return content.slots.length;
  return content?.type === 'none' ? 0 : undefined;
}

/** Scrolls the page to the tables as soon as they are there, once. */
function useShownFirst(isWanted: boolean) {
  const block = useRef<HostInstance>(null);
  const wasShown = useRef(false);
  const scrollToBlock = useContext(ScrollToBlockContext);
  const show = useEffectEvent(() => {
    if (wasShown.current || !block.current) return;
    wasShown.current = true;
    scrollToBlock?.(block.current);
  });
  useEffect(() => {
    if (isWanted) show();
  }, [isWanted]);
  return block;
}

/** Shows a restaurant's free tables and hands the member over to its reservation partner to book one. */
export default function BookATable({ merchant }: MerchantProps) {
  const { hours, timeZone = EASTERN_TIMEZONE } = merchant.entityData;
  const { name: screen, params = {} } = useRoute() as { name: string; params?: VisitParams };
  const isOnDeviceClock = params.visit !== undefined || screen === 'NeighborhoodHome';
  const visit = isOnDeviceClock ? toPlaceClock(params.visit ?? params, timeZone) : params;
  const getNow = () => parseInTimezone(new Date(getCurrentTimestamp()), timeZone);
  // The restaurant's today may not be the device's.
  const today = useClock(() => formatDate(getNow(), DAY_ID));
  const [initial] = useState(() => getDefaultPicks(getNow(), hours, visit));
  const [chosen, setPicks] = useState(initial);
  const picks = keepPicksCurrent(chosen, today, hours);
  const merchantId = getMerchantCatalogId(merchant);
  const record = useGetMerchantQuery({ merchantId, useCatalogId: true });
  const { name, url = '' } = record.currentData?.booking_provider ?? {};
  const { isAuthenticated } = useAuth();
  const { reservations } = useVisitsAt(merchant.id);
  const now = useTimestamp({ every: MINUTE_MS });
  const { currentData: availability, isFetching } = useGetReservationAvailabilityQuery(
    { partySize: Number(picks.partySize), ...getTimeWindow(picks.date, picks.time), merchantId: merchant.id },
    { skip: !isAuthenticated, refetchOnMountOrArgChange: MAX_AGE_SECONDS, refetchOnFocus: true },
  );

  const isLoading = record.isLoading || (isFetching && !availability);
  const wasSearched = availability !== undefined;
  const provider = normalizeBookingProviderName(name);
  const content = getBookingContent(provider, availability);
  const block = useShownFirst(params.showsTables === true && !isLoading);
  if (!isLoading && !content) return null;

  const isOpenTable = content?.type === 'slots' ? content.platform === 'open_table' : provider === 'opentable';
  return (
    <View ref={block} style={styles.block} testID="book-a-table">
      <SectionHeading title="Book a table" action={<PoweredBy platform={isOpenTable ? 'open_table' : provider} />} />
      {/* Guests are led to the restaurant's own booking page, which knows nothing of the choice. */}
      {isAuthenticated && <FilterControls today={today} initialDay={initial.date} picks={picks} onChange={setPicks} />}
      <SearchCount search={Object.values(picks).join()} count={wasSearched ? countTables(content) : undefined} />
      {isLoading && <LoadingSlots />}
      {!isLoading && content?.type === 'resy' && (
        <ResyContent hasAvailability={content.hasAvailability} url={url} wasSearched={wasSearched} />
      )}
      {!isLoading && content?.type === 'none' && (
        <NoAvailabilityContent providerName={content.providerName} url={url} wasSearched={wasSearched} />
      )}
      {!isLoading && content?.type === 'slots' && <SlotAvailabilityContent slots={content.slots} />}
      {/* Whoever is back from the partner's page is here, far below the page's own note. */}
      {reservations.map((reservation) => (
        <Secondary.Xs key={reservation.id}>
          {`${VisitStatusToCopy[reservation.status]}: ${describeVisit(reservation, now)}`}
        </Secondary.Xs>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 12 },
  loading: { flexDirection: 'row', gap: 8, overflow: 'hidden' },
  slot: { borderRadius: 8 },
});
