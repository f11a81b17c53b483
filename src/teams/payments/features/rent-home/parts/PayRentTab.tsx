import { Invitation } from '@app/teams/platform/features/home-tabs/parts/Invitation';
import { TabToCome } from '@app/teams/platform/features/home-tabs/parts/TabToCome';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { Button } from '@kit/controls/buttons/Button';
import { Card } from '@kit/surfaces/cards/Card';
import { Body, Heading } from '@kit/typography/families';
import { useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { RecentPayments } from '../../payment-history/parts/RecentPayments';
import { useRentAccount } from '../use-rent-account';
import { useSectionHeight } from '../use-section-height';
import { BalanceLoading, RentPaymentBlock } from './RentPaymentBlock';

const INNRentBlock = () => (
  <>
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

function HomeUnknown({ retry }: { retry: () => void }) {
  return (
    <Card>
      <Heading.Sm>Your home could not be loaded</Heading.Sm>
      <Body.Sm color="element/foreground/content/on-surface-alternate">
        Nothing is lost. Check your connection and try again.
      </Body.Sm>
      <Button content="Try again" color="secondary" onPress={retry} />
    </Card>
  );
}

/** The view that fits the member's current home. */
export function PayRentTab() {
  const isSignedIn = useSelector(isAuthenticatedSelector);
  const { home, isLoading, hasFailed, retry } = useRentAccount();
  if (!isSignedIn) {
    return (
      <Invitation title="Pay your rent here" text="See what is due, pay it in a few seconds, and earn points for it." />
    );
  }
  if (isLoading) return <BalanceLoading />;
  if (hasFailed) return <HomeUnknown retry={retry} />;
  if (!home) {
    return (
      <Message
        title="No home yet"
        text="Your account isn’t connected to a home. Homes can be added in a later version."
      />
    );
  }
  if (home.isMortgage || !home.inNetwork) {
    return <Message title={home.lineOne ?? 'Your home'} text="Payments for this home come in a later version." />;
  }
  return <INNRentBlock />;
}
