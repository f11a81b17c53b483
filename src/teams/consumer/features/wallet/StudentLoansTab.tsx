import { StudentLoansBlock } from '@app/teams/consumer/features/student-loans/StudentLoansBlock';
import { HomeTabsScrollView } from '@app/teams/platform/features/home-tabs/parts/HomeTabsScrollView';
import { TabIds, TabNames } from '@core/features/navigation-tabs/tab-ids';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useGetLiabilitiesQuery } from '@core/services-query/liabilities';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { EmptyState } from './parts/EmptyState';

function Loans() {
  const { navigateTo } = useZelkNavigation();
  const { data, isLoading, isError, refetch } = useGetLiabilitiesQuery({ types: ['student_loans'] });
  if (isLoading) return <Skeleton height={160} borderRadius={16} />;
  if (data?.accounts.length) return <StudentLoansBlock />;
  if (isError) {
    return (
      <EmptyState
        icon="warning-circle-regular"
        title="Your student loans could not be loaded"
        text="Nothing about them has changed."
        action="Try again"
        onPress={() => void refetch()}
      />
    );
  }
  return (
    <EmptyState
      icon="bank-regular"
      title="No student loans in your wallet"
      text="Loans that we find for you will be kept here."
      action="See my accounts"
      onPress={() => navigateTo('WalletHome', { screen: TabNames.BANK_ACCOUNTS })}
    />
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
