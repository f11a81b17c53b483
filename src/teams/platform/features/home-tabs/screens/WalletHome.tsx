import { TabIds, TabNames } from '@core/features/navigation-tabs/tab-ids';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { HomeHeader } from '../parts/HomeHeader';
import { InnerPages } from '../parts/InnerPages';
import { WalletSwitch } from '../parts/WalletSwitch';
import type { TabScreenProps } from '../tab-screens';
import { useHomeScreenLogic } from '../use-home-screen-logic';

/** The wallet's pages are filled by other teams, one line each. */
const pages = [
  { name: TabNames.WALLET, component: lazyPart(() => import('@app/teams/consumer/features/wallet/CardsTab')) },
  { name: TabNames.BANK_ACCOUNTS, component: lazyPart(() => import('@app/teams/consumer/features/wallet/WalletTab')) },
  {
    name: TabIds.STUDENT_LOANS,
    component: lazyPart(() => import('@app/teams/consumer/features/wallet/StudentLoansTab')),
  },
];

export default function WalletHome({ route }: TabScreenProps) {
  const deepLinkTabId = route.params?.deepLinkTabId as string | undefined;
  useHomeScreenLogic({ homeTab: 'WalletHome', deeplinkParams: { deepLinkTabId } });
  return (
    <>
      <InnerPages pages={pages} first={deepLinkTabId} />
      <HomeHeader title="Wallet">
        <WalletSwitch />
      </HomeHeader>
    </>
  );
}
