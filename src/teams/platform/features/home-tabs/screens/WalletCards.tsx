import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { HomeList } from '../parts/HomeList';
import { TabToCome } from '../parts/TabToCome';
import { UpsellCard } from '../parts/UpsellCard';
import { useCurrentPage } from '../use-current-page';

export default function WalletCards() {
  const { navigateTo } = useZelkNavigation();
  useCurrentPage(TabIds.WALLET);
  return (
    <HomeList>
      <UpsellCard onPress={() => navigateTo('ZelkCardOfferDetailScreen')} />
      <TabToCome icon="credit-card-regular" title="Your cards" text="Cards will be kept here in a later version." />
    </HomeList>
  );
}
