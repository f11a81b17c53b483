import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { HomeList } from '../parts/HomeList';
import { TabToCome } from '../parts/TabToCome';
import { useCurrentPage } from '../use-current-page';

export default function WalletAccounts() {
  useCurrentPage(TabIds.BANK_ACCOUNTS);
  return (
    <HomeList>
      <TabToCome icon="bank-regular" title="Your accounts" text="Bank accounts will be kept here in a later version." />
    </HomeList>
  );
}
