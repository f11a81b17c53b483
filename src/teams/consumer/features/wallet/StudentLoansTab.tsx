import { HomeTabsScrollView } from '@app/shared/tabs/HomeTabsScrollView';
import { StudentLoansBlock } from '@app/teams/consumer/features/student-loans/StudentLoansBlock';
import { useGetLiabilitiesQuery } from '@core/features/liabilities/requests';
import { TabIds, TabNames } from '@core/features/navigation-tabs/tab-ids';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoadingState } from '@kit/screen/loading';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';

function Loans() {
  const { navigateTo } = useZelkNavigation();
  const query = useGetLiabilitiesQuery({ types: ['student_loans'] });
  const showAccounts = () => navigateTo('WalletHome', { screen: TabNames.BANK_ACCOUNTS });
  return (
    <QueryView
      query={query}
      errorTitle="We couldn’t load your student loans"
      errorText="Please try again in a moment."
      loading={
        <LoadingState>
          <Skeleton height={160} borderRadius={16} />
        </LoadingState>
      }
      isEmpty={({ accounts }) => accounts.length === 0}
      empty={
        <EmptyState
          icon="bank-regular"
          title="No student loans in your wallet"
          text="Any loans we find will show up here."
          action={{ label: 'See my accounts', onPress: showAccounts }}
        />
      }
    >
      {() => <StudentLoansBlock />}
    </QueryView>
  );
}

/** The wallet's page of student loans, for links that lead to them. */
export default function StudentLoansTab() {
  return (
    <HomeTabsScrollView tabId={TabIds.STUDENT_LOANS}>
      <Loans />
    </HomeTabsScrollView>
  );
}
