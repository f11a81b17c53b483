import { HomeTabsScrollView } from '@app/shared/tabs/HomeTabsScrollView';
import { StudentLoansBlock } from '@app/teams/consumer/features/student-loans/StudentLoansBlock';
import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { BankAccountsBlock } from './parts/BankAccountsBlock';
import { VenmoPaymentAccountsBlock } from './parts/VenmoPaymentAccountsBlock';

/** The wallet's page of accounts. */
const WalletTab = () => (
  <HomeTabsScrollView tabId={TabIds.BANK_ACCOUNTS}>
    <BankAccountsBlock />
    <VenmoPaymentAccountsBlock />
    <StudentLoansBlock />
  </HomeTabsScrollView>
);

export default WalletTab;
