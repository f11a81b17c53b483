import { Invitation } from '@app/shared/tabs/Invitation';
import { UnitSelector } from '@app/teams/residential-properties/features/unit-selector/parts/UnitSelector';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { ErrorState } from '@kit/screen/states';
import { Suspense } from 'react';
import { useSelector } from 'react-redux';
import { useRentAccount } from '../../../parts/use-rent-account';
import { useMortgageClaimFailurePreview } from '../../mortgage-claim/use-claim-status';
import { RecentPayments } from '../../payment-history/parts/RecentPayments';
import { PaymentNotices } from '../../payment-notices/PaymentNotices';
import { PaymentOutageBlock } from '../../payment-notices/PaymentOutageBlock';
import { usePaymentOutage } from '../../payment-notices/use-payment-outage';
import { BalanceLoading, RentPaymentBlock } from './RentPaymentBlock';

const MortgageScreen = lazyPart(() => import('../../mortgage/parts/MortgageScreen'));
const RentBenefitsBlock = lazyPart(() => import('../../../parts/RentBenefitsBlock'));
const OONPaymentBlock = lazyPart(() => import('../../bill-pay/parts/OONPaymentBlock'));
const MortgageClaimInvitePreview = lazyPart(() => import('../../mortgage-claim/parts/MortgageClaimInvitePreview'));

const INNRentBlock = () => (
  <>
    <PaymentNotices />
    <RentPaymentBlock />
    <RecentPayments />
  </>
);

/** The view that fits the member's current home. */
export function PayRentTab() {
  const isSignedIn = useSelector(isAuthenticatedSelector);
  const { home, isLoading, hasFailed, retry } = useRentAccount();
  const { isOutage, title, description, hideAppstoreCta } = usePaymentOutage();
  const claim = useMortgageClaimFailurePreview();
  if (!isSignedIn) {
    return <Invitation title="Pay your rent here" text="See what’s due, pay in seconds, and earn points." />;
  }
  if (claim.showClaimFailurePreview) {
    return <MortgageClaimInvitePreview status={claim.status} onDismiss={claim.dismissClaimFailure} />;
  }
  if (isLoading || claim.shouldWaitForClaimStatus) return <BalanceLoading />;
  if (hasFailed) {
    return (
      <ErrorState title="We couldn’t load your home" text="Check your connection and try again." onRetry={retry} />
    );
  }
  if (!home) return <UnitSelector heading="Select your home to make a payment" />;
  if (isOutage) {
    return (
      <>
        <PaymentOutageBlock title={title} description={description} showAppstoreCta={!hideAppstoreCta} />
        <Suspense>
          <RentBenefitsBlock />
        </Suspense>
      </>
    );
  }
  if (!home.isMortgage && !home.inNetwork) {
    return (
      <Suspense fallback={<BalanceLoading />}>
        <OONPaymentBlock />
      </Suspense>
    );
  }
  if (home.isMortgage) {
    return (
      <Suspense fallback={<BalanceLoading />}>
        <MortgageScreen />
      </Suspense>
    );
  }
  return <INNRentBlock />;
}
