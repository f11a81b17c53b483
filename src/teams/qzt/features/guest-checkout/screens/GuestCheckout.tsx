import { BrandUpdateContainer } from '@app/shared/app-update/BrandUpdateContainer';
import { type FallbackProps, withErrorBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { useReceiptRead } from '@app/teams/platform/features/submission/use-receipt-read';
import type { DiningCheckSummary } from '@core/features/dining/types';
import {
  type GuestCheckoutState,
  guestCheckBroughtBack,
  NO_GUEST_CHECK,
  selectCheck,
  selectGuestCheckout,
} from '@core/features/restaurants/guest-checkout-state';
import { useAppDispatch } from '@core/features/store/hooks';
import { useOwnForm } from '@core/features/store/use-own-form';
import { formatCents } from '@core/services/format/money';
import { useStepBack } from '@core/services/navigation/use-step-back';
import { useGoBack } from '@kit/controls/navigation-buttons/use-go-back';
import { Page } from '@kit/screen/Page';
import { ResultPage } from '@kit/screen/ResultPage';
import { ValueLine } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { Card } from '@kit/surfaces/cards/Card';
import { RideAfterMeal } from '../../dining-checkout/parts/RideHome';
import { GuestCheck } from '../parts/GuestCheck';
import { Landing } from '../parts/Landing';
import { useLandingScreen } from '../use-landing-screen';
import { formatPaid, nameGuestPayment } from '../use-pay-guest-check';

type PaidCheck = NonNullable<GuestCheckoutState['paymentResponse']>;

function Paid({ summary, payment }: { summary: DiningCheckSummary; payment: PaidCheck }) {
  const dispatch = useAppDispatch();
  const goBack = useGoBack();
  const { dueAmountCents, ridePriceCents = 0 } = payment;
  useReceiptRead(nameGuestPayment(summary.id));
  return (
    <ResultPage
      status="success"
      title="You’re all set"
      amount={formatPaid(payment)}
      text={dueAmountCents === 0 ? 'The check is paid. You can get up and go when you’re ready.' : undefined}
      onDone={() => {
        dispatch(selectCheck(undefined));
        goBack();
      }}
    >
      <Card layout="dense" shadowMode="xSmallBottom">
        <ValueLine label="Restaurant" value={summary.merchantName} />
        <ValueLine label="Check" value={summary.displayNumber} />
        {ridePriceCents > 0 && <ValueLine label="Your ride" value={formatCents(ridePriceCents)} />}
        {dueAmountCents ? <ValueLine label="Left for your table" value={formatCents(dueAmountCents)} /> : null}
      </Card>
      <RideAfterMeal orderId={summary.orderId} />
    </ResultPage>
  );
}

const CheckoutFallback = ({ resetError, isResetting }: FallbackProps) => (
  <Page title="Pay your check">
    <ErrorState title="Something went wrong" onRetry={resetError} isRetrying={isResetting} error={undefined} />
  </Page>
);

function Step() {
  const dispatch = useAppDispatch();
  // A restaurant's link can open this screen over another check, or over the receipt of one.
  const { selectedCheck, paymentResponse } = useOwnForm(selectGuestCheckout, guestCheckBroughtBack, NO_GUEST_CHECK);
  // Whoever comes back from a check finds the restaurant and the number that they entered.
  const landing = useLandingScreen();
  // The system's back button and gesture do the same as the header's.
  useStepBack(selectedCheck !== undefined && !paymentResponse, () => void dispatch(selectCheck(undefined)));
  if (!selectedCheck) return <Landing landing={landing} />;
  if (paymentResponse) return <Paid summary={selectedCheck} payment={paymentResponse} />;
  return <GuestCheck key={selectedCheck.id} summary={selectedCheck} />;
}

/** Pays a restaurant's check without an account. */
function GuestCheckout() {
  return (
    <BrandUpdateContainer screenName="GuestCheckout">
      <Step />
    </BrandUpdateContainer>
  );
}

export default withErrorBoundary(GuestCheckout, CheckoutFallback);
