import { usePaymentOutage } from '@app/shared/home/use-payment-outage';
import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { Invitation } from '@app/shared/tabs/Invitation';
import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { UnitSelector } from '@app/teams/residential-properties/features/unit-selector/parts/UnitSelector';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { ErrorState } from '@kit/screen/states';
import { Suspense, useEffect } from 'react';
import { useSelector } from 'react-redux';
import { useRentAccount } from '../../../parts/use-rent-account';
import {
  dismissPaymentUnknown,
  PAYMENT_UNKNOWN_TEXT,
  PAYMENT_UNKNOWN_TITLE,
} from '../../housing-checkout/submission/handle-payment-error';
import {
  useIsOtherHomeAwaited,
  useIsPaymentAwaited,
  useRentSubmission,
} from '../../housing-checkout/submission/rent-submission';
import { useMortgageClaimFailurePreview } from '../../mortgage-claim/use-claim-status';
import { RecentPayments } from '../../payment-history/parts/RecentPayments';
import { usePaymentsQuery } from '../../payment-history/use-payments-query';
import { PaymentNotices } from '../../payment-notices/PaymentNotices';
import { PaymentOutageBlock } from '../../payment-notices/PaymentOutageBlock';
import { BalanceLoading, RentPaymentBlock } from './RentPaymentBlock';

const FormerHome = lazyPart(() => import('@app/teams/resident-loyalty/features/my-home/FormerHome'));
const MortgageScreen = lazyPart(() => import('../../mortgage/parts/MortgageScreen'));
const RentBenefitsBlock = lazyPart(() => import('../../../parts/RentBenefitsBlock'));
const OONPaymentBlock = lazyPart(() => import('../../bill-pay/parts/OONPaymentBlock'));
const MortgageClaimInvitePreview = lazyPart(() => import('../../mortgage-claim/parts/MortgageClaimInvitePreview'));

const INNRentBlock = () => (
  <>
    <PaymentNotices />
    <RentPaymentBlock />
  </>
);

/** The view that fits the member's current home. */
function HomeView({ home }: { home: NonNullable<ReturnType<typeof useRentAccount>['home']> }) {
  const { isOutage, title, description, hideAppstoreCta } = usePaymentOutage();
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
  if (!home.isMortgage && home.inNetwork) return <INNRentBlock />;
  return (
    <Suspense fallback={<BalanceLoading />}>{home.isMortgage ? <MortgageScreen /> : <OONPaymentBlock />}</Suspense>
  );
}

const SEEN_AT_OTHER_HOME = 'It’s for another of your homes. Switch to that home to see what became of it.';

/** The home of an unanswered payment may have been switched since, also on another device. */
const OtherHomeNotice = ({ description = SEEN_AT_OTHER_HOME }: { description?: string }) =>
  useIsOtherHomeAwaited() && (
    <NotificationBanner type="warning" title={PAYMENT_UNKNOWN_TITLE} description={description} />
  );

/** What is still on its way for a home that the member has removed, so that they can follow or cancel it. */
const FormerPayments = () => (usePaymentsQuery().currentData?.length ? <RecentPayments /> : null);

/** What the member can pay, and where a home is missing, how to add one. */
function Payment() {
  const { home, isLoading, hasFailed, error, retry } = useRentAccount();
  const claim = useMortgageClaimFailurePreview();
  if (claim.showClaimFailurePreview) {
    return (
      <>
        <OtherHomeNotice />
        <MortgageClaimInvitePreview status={claim.status} onDismiss={claim.dismissClaimFailure} />
      </>
    );
  }
  if (isLoading || claim.shouldWaitForClaimStatus) return <BalanceLoading />;
  if (hasFailed) {
    return (
      <>
        {/* Whose payment it is can't be told yet. */}
        <OtherHomeNotice description="Once your home has loaded, you’ll see what became of it." />
        <ErrorState
          title="We couldn’t load your home"
          text="Check your connection and try again."
          onRetry={retry}
          error={error}
        />
      </>
    );
  }
  if (!home) {
    return (
      <>
        <OtherHomeNotice description="Choose the home it’s for, or add it again, to see what became of it." />
        <PaymentNotices />
        <UnitSelector heading="Select your home to make a payment" />
        <FormerPayments />
        <Suspense>
          <FormerHome />
        </Suspense>
      </>
    );
  }
  return (
    <>
      <OtherHomeNotice />
      <HomeView home={home} />
    </>
  );
}

/** A payment without an answer, so that nobody pays it again. */
const AwaitedPayment = () => (
  <OpenAttemptNotice submission={useRentSubmission()} noun="payment" advice={PAYMENT_UNKNOWN_TEXT} />
);

export function PayRentTab() {
  const isSignedIn = useSelector(isAuthenticatedSelector);
  const isAwaited = useIsPaymentAwaited();
  useEffect(() => {
    if (!isAwaited) dismissPaymentUnknown();
  }, [isAwaited]);
  if (!isSignedIn) {
    return <Invitation title="Pay your rent here" text="See what’s due, pay in seconds, and earn points." />;
  }
  return (
    <>
      <AwaitedPayment />
      <Payment />
    </>
  );
}
