import { HomeTabsScrollView } from '@app/shared/tabs/HomeTabsScrollView';
import { StudentLoansBlock } from '@app/teams/consumer/features/student-loans/StudentLoansBlock';
import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { crashReporting } from '@platform/crash-reporting';
import { useFocusEffect } from '@react-navigation/native';
import { BankAccountsBlock } from './parts/BankAccountsBlock';
import { VenmoPaymentAccountsBlock } from './parts/VenmoPaymentAccountsBlock';

const { TimeToInitialDisplay, TimeToFullDisplay } = crashReporting.createDisplayMarkers(useFocusEffect);

/** The wallet's page of accounts. */
const WalletTab = () => (
  <HomeTabsScrollView tabId={TabIds.BANK_ACCOUNTS}>
    <TimeToInitialDisplay record />
    <TimeToFullDisplay record />
    <BankAccountsBlock />
    <VenmoPaymentAccountsBlock />
    <StudentLoansBlock />
  </HomeTabsScrollView>
);

export default WalletTab;
