import { HomeHeader } from '@app/shared/tabs/HomeHeader';
import { HomeList } from '@app/shared/tabs/HomeList';
import { Invitation } from '@app/shared/tabs/Invitation';
import { useHomeScreenLogic } from '@app/shared/tabs/use-home-screen-logic';
import { useAuth } from '@core/features/auth/selectors';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { HomeTabNames, TabIds } from '@core/features/navigation-tabs/tab-ids';
import { selectUserFirstName } from '@core/features/user/selectors';
import { untilLoaded, whenIdle } from '@core/services/navigation/lazy-screen';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { ErrorState } from '@kit/screen/states';
import { useIsFocused } from '@react-navigation/native';
import { lazy, Suspense, useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { useAuthTabShellLoading } from '../../auth/use-token-refresh-state';
import { withErrorBoundary } from '../../error-boundaries/ErrorBoundary';
import { PointsCard } from '../parts/PointsCard';

/** What the content team writes; a mistake in it costs the feed and nothing else. */
const Feed = withErrorBoundary(lazy(untilLoaded(() => import('../parts/FeedFromService'))), () => null);
const MemberFeed = withErrorBoundary(lazy(untilLoaded(() => import('../parts/MemberFeed'))), () => null);

const untilIdle = whenIdle(async () => {});

/** The feed waits until this tab is drawn and still in front: a member who heads straight for another pays nothing. */
function DeferredFeed({ isMember }: { isMember: boolean }) {
  const isFocused = useIsFocused();
  const [isWanted, setWanted] = useState(false);
  useEffect(() => {
    let isInFront = isFocused;
    void untilIdle().then(() => isInFront && setWanted(true));
    return () => {
      isInFront = false;
    };
  }, [isFocused]);
  return isWanted && <Suspense fallback={null}>{isMember ? <MemberFeed /> : <Feed />}</Suspense>;
}

const pointsSkeleton = <Skeleton height={178} borderRadius={20} />;

function Points() {
  const { loyaltyUser, hasLoyaltyUserBasicError, loyaltyUserError, refetch } = useLoyaltyUser();
  const { navigateTo } = useZelkNavigation();
  if (loyaltyUser) return <PointsCard loyaltyUser={loyaltyUser} onPress={() => navigateTo('RewardsTabs')} />;
  if (!hasLoyaltyUserBasicError) return pointsSkeleton;
  return <ErrorState title="We couldn’t load your points" onRetry={refetch} error={loyaltyUserError} />;
}

/** Links know these as pages of this tab; they are shown elsewhere. */
function useMovedPages(deepLinkTabId?: string) {
  const { navigation } = useZelkNavigation();
  useEffect(() => {
    if (deepLinkTabId !== TabIds.EVERYDAY_REWARDS && deepLinkTabId !== TabIds.VELLORA_REWARDS) return;
    navigation.setParams({ deepLinkTabId: undefined });
    if (deepLinkTabId === TabIds.VELLORA_REWARDS) navigation.navigate('VelloraTab');
    else navigation.navigate('TravelHome', { deepLinkTabId });
  }, [deepLinkTabId, navigation]);
}

/** For you: the first screen of the app. */
export function CatalogHome({ route }: ScreenProps<'CatalogHome'>) {
  useHomeScreenLogic({ homeTab: HomeTabNames.CatalogHome, deeplinkParams: route.params });
  useMovedPages(route.params?.deepLinkTabId);
  const { isAuthenticated } = useAuth();
  const isRestoringSession = useAuthTabShellLoading();
  const firstName = useSelector(selectUserFirstName);
  return (
    <>
      <HomeHeader title={firstName ? `Hello, ${firstName}` : 'For you'} />
      <HomeList>
        {isAuthenticated && <Points />}
        {!isAuthenticated && isRestoringSession && pointsSkeleton}
        {!isAuthenticated && !isRestoringSession && (
          <Invitation
            title="Get rewarded for paying rent"
            text="Earn points on rent and around your neighborhood, then use them your way."
          />
        )}
        <DeferredFeed isMember={isAuthenticated} />
      </HomeList>
    </>
  );
}
