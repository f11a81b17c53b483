import { HomeHeader } from '@app/shared/tabs/HomeHeader';
import { HomeList } from '@app/shared/tabs/HomeList';
import { Invitation } from '@app/shared/tabs/Invitation';
import { useHomeScreenLogic } from '@app/shared/tabs/use-home-screen-logic';
import { type WalletRequest, WalletRequestProvider } from '@app/shared/wallet/carousel-context';
import { useAuth } from '@core/features/auth/selectors';
import { TabIds, TabNames } from '@core/features/navigation-tabs/tab-ids';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useState } from 'react';
import { InnerPages } from '../parts/InnerPages';
import { PagedTab } from '../parts/PagedTab';
import { WalletAddButton } from '../parts/WalletAddButton';
import { WalletSwitch } from '../parts/WalletSwitch';

/** The wallet's pages are filled by other teams, one line each. */
const pages = [
  { name: TabNames.WALLET, component: lazyPart(() => import('@app/teams/consumer/features/wallet/CardsTab')) },
  { name: TabNames.BANK_ACCOUNTS, component: lazyPart(() => import('@app/teams/consumer/features/wallet/WalletTab')) },
  {
    name: TabIds.STUDENT_LOANS,
    component: lazyPart(() => import('@app/teams/consumer/features/wallet/StudentLoansTab')),
  },
  {
    name: TabIds.CREDIT_BOOST,
    component: lazyPart(() => import('@app/teams/resident-loyalty/features/credit-score/CreditBoostTab')),
  },
];

/** The last card that was asked for. Turning to the page of cards takes the request out of the parameters again. */
function useCardRequest(params: WalletRequest | undefined): WalletRequest | undefined {
  const [request, setRequest] = useState(params?.cardType ? params : undefined);
  if (params?.cardType && params !== request) setRequest(params);
  return request;
}

export default function WalletHome({ route }: ScreenProps<'WalletHome'>) {
  const { params } = route;
  const request = useCardRequest(params);
  const deepLinkTabId = params?.deepLinkTabId ?? (params?.cardType && TabNames.WALLET);
  useHomeScreenLogic({ homeTab: 'WalletHome', deeplinkParams: { deepLinkTabId } });
  const { isAuthenticated } = useAuth();
  if (!isAuthenticated) {
    // The bar asks for a sign-in first, but a link or a reload leads straight here.
    return (
      <>
        <HomeHeader title="Wallet" />
        <HomeList>
          <Invitation
            title="Your cards and accounts in one place"
            text="Earn points with the cards you already have, and pay your rent through Zelk."
          />
        </HomeList>
      </>
    );
  }
  return (
    <PagedTab title="Wallet" pageSwitch={<WalletSwitch />} action={<WalletAddButton />}>
      <WalletRequestProvider value={request}>
        <InnerPages pages={pages} first={deepLinkTabId} />
      </WalletRequestProvider>
    </PagedTab>
  );
}
