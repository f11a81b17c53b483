import { Progressive } from '@app/shared/offers/Progressive';
import { useChecklist } from '@app/teams/consumer/features/getting-started/use-checklist';
import { useBookings } from '@app/teams/local-merchants/features/bookings/use-bookings';
import { PlxPlacementRenderer } from '@app/teams/member-rewards/features/placements/PlxPlacementRenderer';
import PLXComponentV2Skeleton from '@app/teams/member-rewards/features/placements/parts/PLXComponentV2Skeleton';
import { useGetDiningVisitsQuery } from '@core/features/dining/requests';
import { VisitStatus } from '@core/features/dining/types';
import { isDeviceAwaitedSelector } from '@core/features/location/state';
import { TabNames } from '@core/features/navigation-tabs/tab-ids';
import type { DisplayScreenPlacement } from '@core/features/placements/records';
import { usePLXScreenPlacements } from '@core/features/placements/requests';
import { hasCalledCarKey } from '@core/features/rides/ride-orders';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { useRefetchOnReturn } from '@core/services/navigation/use-refetch-on-return';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { HeldBack } from '@kit/screen/loading';
import { ErrorState } from '@kit/screen/states';
import { useZelkBoolean } from '@platform/key-value/zelk-storage';
import { Suspense } from 'react';
import { useSelector } from 'react-redux';
import { withWidgetBoundary } from '../../error-boundaries/ErrorBoundary';
import { Begun } from './Begun';
import { CheckRides } from './CheckRides';
import { FeedSkeleton, useEditorialFeed } from './FeedFromService';
import { HomeFeed } from './HomeFeed';

/** Its charts need the animation library, which the first screenful does without. */
const FeedEnd = withWidgetBoundary(lazyPart(() => import('./FeedEnd')));
/** Waits for the gesture library in the same way. */
const OpenVisits = withWidgetBoundary(lazyPart(() => import('@app/teams/qzt/features/dining-checkout/OpenVisits')));
const CalledCars = withWidgetBoundary(
  lazyPart(() => import('@app/teams/local-merchants/features/car-service/CalledCars')),
);
const YourBookings = withWidgetBoundary(
  lazyPart(() => import('@app/teams/local-merchants/features/bookings/YourBookings')),
);
const Editorial = withWidgetBoundary(HomeFeed);

const SKELETON = <PLXComponentV2Skeleton displayType="HORIZONTAL_SCROLL" blockType="TILE" />;

/** For you, below the points card: placements and the content team's blocks in turn, then status and activity. */
export default function MemberFeed() {
  const { data, isLoading, isError, error, refetch } = usePLXScreenPlacements(TabNames.FOR_YOU);
  const editorial = useEditorialFeed();
  const checklist = useChecklist();
  const visits = useGetDiningVisitsQuery(undefined, { refetchOnFocus: true, refetchOnReconnect: true });
  // The check grows, and is paid by others, while the member is on another tab.
  useRefetchOnReturn(visits.refetch);
  const hasOpenVisit = visits.currentData?.visits.some(({ visit }) => visit.status === VisitStatus.InProgress);
  const bookings = useBookings();
  const [hasCalledCar] = useZelkBoolean(hasCalledCarKey());
  // Once a member who is away from home is found, what is near them would take the place of what is near their home.
  const isMemberAwaited = useBriefWait(useSelector(isDeviceAwaitedSelector));
  const draw = (item: DisplayScreenPlacement) => {
    const isPlaceAwaited = isMemberAwaited && item.locationType === 'USER_LOCATION';
    return <PlxPlacementRenderer key={item.id} item={item} source="plx" isPlaceAwaited={isPlaceAwaited} />;
  };
  const [first, ...others] = data?.placements ?? [];
  const [firstBlock, ...blocks] = editorial.data?.zelkForYou?.blocks ?? [];
  const inTurn = Array.from({ length: Math.max(others.length, blocks.length) }, (_, index) => [
    others[index] && draw(others[index]),
    blocks[index] && <Editorial key={`block-${blocks[index].id}`} blocks={[blocks[index]]} />,
  ]).flat();

  const isWaiting = useBriefWait(isLoading || visits.isLoading || !bookings.hasSettled);
  // A finished checklist goes away once it has loaded.
  const isEditorialAwaited = useBriefWait(editorial.loading || checklist.isLoading);

  return (
    <>
      {isWaiting && (
        // The rides load meanwhile: they stand above the rest, and would push it down.
        <HeldBack isWaiting placeholder={SKELETON}>
          <Suspense fallback={null}>
            <CheckRides />
            {hasCalledCar && <CalledCars />}
          </Suspense>
        </HeldBack>
      )}
      {isError && !data && !isLoading && (
        <ErrorState title="We couldn’t load your offers" onRetry={refetch} error={error} />
      )}
      {/* Whatever moved down would be pressed by mistake, and offers would count as seen again. */}
      {!isWaiting && (
        <Suspense fallback={SKELETON}>
          <Begun isThere={hasOpenVisit}>
            <OpenVisits />
          </Begun>
          <CheckRides />
          <Begun isThere={hasCalledCar}>
            <CalledCars />
          </Begun>
          <Begun isThere={bookings.data.length > 0}>
            <YourBookings bookings={bookings.data} />
          </Begun>
          {isLoading ? SKELETON : first && draw(first)}
          {firstBlock !== undefined && <Editorial blocks={[firstBlock]} />}
          {/* Not before the page has its length: the rest would seem to be in view. */}
          {!isLoading && !isEditorialAwaited && (
            <Progressive initialCount={0}>
              {inTurn}
              <Suspense key="end" fallback={<FeedSkeleton />}>
                <FeedEnd />
              </Suspense>
            </Progressive>
          )}
        </Suspense>
      )}
      {firstBlock === undefined && isEditorialAwaited && <FeedSkeleton />}
    </>
  );
}
