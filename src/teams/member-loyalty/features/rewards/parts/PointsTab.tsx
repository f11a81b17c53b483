import { INVITATIONS } from '@app/shared/loyalty/credit-texts';
import { MembersOnly } from '@app/shared/loyalty/MembersOnly';
import { PLXDisclaimers } from '@app/shared/offers/PLXDisclaimers';
import { withWidgetBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { PointDepositNotice } from '@app/teams/resident-loyalty/features/point-deposit/parts/PointDepositNotice';
import { selectEscrowAccounts } from '@app/teams/resident-loyalty/features/point-deposit/state';
import { useAuth } from '@core/features/auth/selectors';
import { useLoyalty } from '@core/features/loyalty/LoyaltyProvider';
import { useHousingCreditName } from '@core/features/rent-credits/use-housing-credit-name';
import { selectPropertyUnit } from '@core/features/residence/selectors';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoadingRowGroup, LoadingState } from '@kit/screen/loading';
import { QueryView } from '@kit/screen/QueryView';
import { useSelector } from 'react-redux';
import { LatestActivity } from '../../rewards-activity/parts/LatestActivity';
import { NextTierCard } from '../../status/parts/NextTierCard';
import { EARN_LINKS, getSpendLinks, HISTORY_LINKS } from '../points-links';
import { useRewardsTabScroll } from '../scroll';
import { RewardsTabRouteKey } from '../tabs';
import { PointsLinkGroup } from './PointsLinkGroup';
import { PointsTravelPlacement } from './PointsTravelPlacement';
import { PointsWorthCard } from './PointsWorthCard';
import { TabBody } from './TabBody';

const Worth = withWidgetBoundary(PointsWorthCard);
const WaitingPoints = withWidgetBoundary(PointDepositNotice);
const Latest = withWidgetBoundary(LatestActivity);
const Travel = withWidgetBoundary(PointsTravelPlacement);
const NextTier = withWidgetBoundary(NextTierCard);

const loading = (
  <>
    <LoadingState>
      <Skeleton height={260} borderRadius={20} />
    </LoadingState>
    <LoadingRowGroup count={3} />
  </>
);

/** What the member's points are worth, and where to spend and earn them. */
export function PointsTab({ onViewStatus }: { onViewStatus: () => void }) {
  const { scrollViewRef, onScroll } = useRewardsTabScroll(RewardsTabRouteKey.Points);
  const { isAuthenticated } = useAuth();
  const { loyaltyUser, hasLoyaltyUserBasicError, loyaltyUserError, refetch } = useLoyalty();
  const creditName = useHousingCreditName();
  const spendLinks = getSpendLinks(creditName);
  const home = useSelector(selectPropertyUnit);
  const isHomeAwaited = useBriefWait(!home.data && !home.loadAttempted);
  const isWaiting = useBriefWait(useSelector(selectEscrowAccounts).loading) || isHomeAwaited;
  return (
    <TabBody label="Points" scrollViewRef={scrollViewRef} onScroll={onScroll}>
      <MembersOnly invitation={INVITATIONS.points}>
        <QueryView
          query={{ currentData: loyaltyUser, isError: hasLoyaltyUserBasicError, error: loyaltyUserError, refetch }}
          errorTitle="We couldn’t load your points"
          loading={loading}
        >
          {(member) => (
            <>
              <Worth
                points={member.availablePoints}
                pendingPoints={member.isEligibleForPendingPoints ? member.pendingPoints : 0}
                creditName={creditName}
                isHomeAwaited={isHomeAwaited}
              />
              <NextTier member={member} onPress={onViewStatus} />
              <WaitingPoints />
              {isWaiting ? (
                <LoadingRowGroup count={5} />
              ) : (
                <>
                  <PointsLinkGroup title="Use your points" links={spendLinks} />
                  <PointsLinkGroup title="Earn more" links={EARN_LINKS} />
                  <PointsLinkGroup title="Your history" links={HISTORY_LINKS} />
                  {/* Below the links: these load later, and would push them away. */}
                  <Latest />
                  <Travel />
                  <PLXDisclaimers />
                </>
              )}
            </>
          )}
        </QueryView>
      </MembersOnly>
      {!isAuthenticated && <PointsLinkGroup title="Use your points" links={spendLinks} />}
    </TabBody>
  );
}
