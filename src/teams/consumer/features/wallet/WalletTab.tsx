import { StudentLoansBlock } from '@app/teams/consumer/features/student-loans/StudentLoansBlock';
import { HomeList } from '@app/teams/platform/features/home-tabs/parts/HomeList';
import { useCurrentPage } from '@app/teams/platform/features/home-tabs/use-current-page';
import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { BankAccountsBlock } from './parts/BankAccountsBlock';
import { VenmoPaymentAccountsBlock } from './parts/VenmoPaymentAccountsBlock';

/** The wallet's page of accounts. */
export default function WalletTab() {
  useCurrentPage(TabIds.BANK_ACCOUNTS);
  return (
    <HomeList>
      <BankAccountsBlock />
      <VenmoPaymentAccountsBlock />
      <StudentLoansBlock />
    </HomeList>
  );
}
