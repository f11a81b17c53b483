import { Invitation } from '@app/teams/platform/features/home-tabs/parts/Invitation';
import { TabToCome } from '@app/teams/platform/features/home-tabs/parts/TabToCome';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { RecentPayments } from '../../payment-history/parts/RecentPayments';
import { PaymentOutageBlock } from '../../payment-outage/PaymentOutageBlock';
import { usePaymentOutage } from '../../payment-outage/use-payment-outage';
import { useRentAccount } from '../use-rent-account';
import { useSectionHeight } from '../use-section-height';
import { PaymentNotices } from './PaymentNotices';
import { BalanceLoading, RentPaymentBlock } from './RentPaymentBlock';

const INNRentBlock = () => (
  <>
    <PaymentNotices />
    <RentPaymentBlock />
    <RecentPayments />
  </>
);

/** One message in the middle of what can be seen. */
function Message({ title, text }: { title: string; text: string }) {
  const { height } = useWindowDimensions();
  const { sectionHeight } = useSectionHeight();
  return (
    <View style={{ minHeight: height - 2 * sectionHeight }}>
      <TabToCome icon="house-line-regular" title={title} text={text} />
    </View>
  );
}

/** The view that fits the member's current home. */
export function PayRentTab() {
  const isSignedIn = useSelector(isAuthenticatedSelector);
  const { home, isLoading, hasFailed, retry } = useRentAccount();
  const { isOutage, title, description, hideAppstoreCta } = usePaymentOutage();
  if (!isSignedIn) {
    return <Invitation title="Pay your rent here" text="See what’s due, pay in seconds, and earn points." />;
  }
  if (isLoading) return <BalanceLoading />;
  if (hasFailed) {
    return (
      <ErrorState title="We couldn’t load your home" text="Check your connection and try again." onRetry={retry} />
    );
  }
  if (!home) {
    return <Message title="No home yet" text="Your account isn’t connected to a home. Adding one is coming soon." />;
  }
  if (isOutage)
    return <PaymentOutageBlock title={title} description={description} showAppstoreCta={!hideAppstoreCta} />;
  if (home.isMortgage || !home.inNetwork) {
    return (
      <>
        <PaymentNotices />
        <EmptyState icon="house-line-regular" title="Payments for this home are coming soon." />
        <RecentPayments />
      </>
    );
  }
  return <INNRentBlock />;
}
