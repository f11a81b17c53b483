import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { useCheckoutSettings } from '@core/features/bill-pay/use-checkout-settings';
import { useHasUpcomingHome } from '@core/features/lease-management/hooks';
import { selectActiveTabs } from '@core/features/navigation-tabs/state';
import { TabIds, TabNames } from '@core/features/navigation-tabs/tab-ids';
import { selectPropertyUnit } from '@core/features/residence/selectors';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { useRouteParams, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { LoadingRowGroup } from '@kit/screen/loading';
import { type ReactNode, Suspense } from 'react';
import { useSelector } from 'react-redux';
import { useRentAccount } from '../../../parts/use-rent-account';

const MyHome = lazyPart(() => import('@app/teams/resident-loyalty/features/my-home/MyHome'));
const BuyAHomeTab = lazyPart(() => import('../../buy-a-home/BuyAHomeTab'));

/** Beside the payment page, which does the same: a link may open this one first, and it may stay open for days. */
function WithCurrentHome({ children }: { children: ReactNode }) {
  useRentAccount();
  return children;
}

const follow = (page: ReactNode) => <WithCurrentHome>{page}</WithCurrentHome>;

/** Switches between the payment page (`children`), My Home and Buy a home. The payment page asks for a missing home. */
export function RentPages({ children }: { children: ReactNode }) {
  const { navigation } = useZelkNavigation();
  const isSignedIn = useSelector(isAuthenticatedSelector);
  const { data: home, hasNone, loadAttempted } = useSelector(selectPropertyUnit);
  const { isRental } = useCheckoutSettings();
  const hasUpcomingHome = useHasUpcomingHome({ skip: !isSignedIn || !hasNone });
  const hasMyHome = hasUpcomingHome || home !== undefined;
  // “My Home” would come between the other two, under the finger.
  const isWaiting = useBriefWait(!home && (!loadAttempted || hasUpcomingHome === undefined));
  const { deepLinkTabId, screen } = useRouteParams<'RentHome'>() ?? {};
  const wanted = deepLinkTabId ?? screen;
  // The content team can take the page back. Until their tabs are known, it stays.
  const { payRent: offered } = useSelector(selectActiveTabs);
  const hasBuyAHome = !offered || offered.some(({ tab }) => tab.id === TabNames.BUY_A_HOME);
  if (!isSignedIn) return children;

  const pages = [
    { id: TabIds.PAY_RENT, label: isRental ? 'Rent' : 'Mortgage', content: children },
    ...(hasMyHome ? [{ id: TabIds.MY_HOME, label: 'My Home', content: follow(<MyHome home={home} />) }] : []),
    ...(hasBuyAHome ? [{ id: TabNames.BUY_A_HOME, label: 'Buy a home', content: follow(<BuyAHomeTab />) }] : []),
  ];
  const position = Math.max(
    0,
    pages.findIndex(({ id }) => id === wanted),
  );
  return (
    <>
      {isWaiting && <Skeleton height={40} borderRadius={20} />}
      {!isWaiting && pages.length > 1 && (
        <ButtonSegmented
          accessibilityLabel="Page"
          choices={pages.length === 3 ? 3 : 2}
          size="small"
          segmentContent={pages.map(({ label }) => label)}
          position={position}
          onPositionChange={(next) =>
            navigation.setParams({ deepLinkTabId: pages[next]?.id, screen: undefined, autoOpenAgentTour: undefined })
          }
        />
      )}
      <Suspense fallback={<LoadingRowGroup />}>{pages[position]?.content}</Suspense>
    </>
  );
}
