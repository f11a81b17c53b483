import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { findUnpaidItems, isCustomAmountAllowed, NOTHING_DUE, shareCents } from '@core/features/dining/rules';
import { FIRST_TIP, type TipChoice } from '@core/features/dining/state';
import {
  CheckStatus,
  type DiningCheck,
  type DiningCheckSummary,
  type SplitPayment,
  SplitType,
} from '@core/features/dining/types';
import { selectCheck, selectGuestCheckout } from '@core/features/restaurants/guest-checkout-state';
import { useCheckRide } from '@core/features/rides/check-ride';
import { refreshAfterRideBooking } from '@core/features/rides/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { handleError } from '@core/services/errors/handle-error';
import { asCents, formatCents, ZERO_CENTS } from '@core/services/format/money';
import { useSubmission } from '@core/services/submission/use-submission';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { ConfirmButton, ReviewPage, ReviewTotal } from '@kit/screen/ReviewPage';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { useHasPaidByNumber } from '../../dining-checkout/paid-by-number';
import { CheckReceipt } from '../../dining-checkout/parts/CheckReceipt';
import { DiningCheckoutFAQTermsLink } from '../../dining-checkout/parts/DiningCheckoutFAQTermsLink';
import { RideAfterMeal, RideHome } from '../../dining-checkout/parts/RideHome';
import { TipSection } from '../../dining-checkout/parts/tips';
import { useTip } from '../../dining-checkout/use-tip';
import { useGuestCard } from '../use-guest-card';
import { useGuestCheck } from '../use-guest-check';
import { type GuestPayment, useGuestPaymentNews, useGuestPaymentOptions } from '../use-pay-guest-check';
import { CardEntry } from './CardEntry';
import { getGuestSplitType, PartChoice } from './PartChoice';
import { PaymentPreparation } from './PaymentPreparation';

const CARD_ERROR = 'We couldn’t read your card. Please check your connection and try again.';
const PAYMENT_ERROR = 'Your payment didn’t go through. You weren’t charged.';

/** What the guest's choice comes to. An amount of their own that isn't allowed comes to nothing. */
function useGuestShare(check: DiningCheck, split: SplitPayment | null | undefined) {
  const { splitType, numberOfShares, paymentAmountCents, itemIds } = useSelector(selectGuestCheckout);
  const chosen = getGuestSplitType(splitType, split);
  const unpaidIds = findUnpaidItems(check, split?.splitPaymentsMade);
  const ownIds = itemIds.filter((id) => unpaidIds.includes(id));
  const sharesSelected = Math.min(numberOfShares, split?.numberOfSharesRemaining ?? 1);
  const share =
    chosen === SplitType.CUSTOM_AMOUNTS && !isCustomAmountAllowed(paymentAmountCents, check.dueAmountCents)
      ? asCents(0)
      : shareCents(
          check,
          { splitType: chosen, sharesSelected, customAmountCents: paymentAmountCents, itemIds: ownIds },
          split,
          unpaidIds,
        );
  const intent = chosen === SplitType.REMAINING_BALANCE ? ('WHOLE_CHECK' as const) : ('FIXED_AMOUNT' as const);
  return {
    share,
    part: {
      intent,
      ...(chosen === SplitType.EVEN_SPLIT && { shares: sharesSelected }),
      ...(chosen === SplitType.BY_ITEM && { itemIds: ownIds }),
    },
  };
}

interface PaymentProps {
  summary: DiningCheckSummary;
  check: DiningCheck;
  split?: SplitPayment | null;
  tipChoice: [TipChoice, (choice: TipChoice) => void];
  onLeave: () => void;
}

function Payment({ summary, check, split, tipChoice, onLeave }: PaymentProps) {
  const dispatch = useAppDispatch();
  const { share, part } = useGuestShare(check, split);
  const tip = useTip(check, share, ...tipChoice);
  const [error, setError] = useState<string>();
  const [isReadingCard, setReadingCard] = useState(false);
  const guestCard = useGuestCard();
  const submission = useGuestPaymentOptions(summary);
  const { tellRefused } = useGuestPaymentNews(summary);
  const { submit, isSubmitting } = useSubmission(submission);

  const tipCents = share > 0 ? tip.selectedTip.tipAmountCents : ZERO_CENTS;
  const { comingRide, unpaidCents: rideCents } = useCheckRide(summary.orderId);
  const hasPaid = useHasPaidByNumber(summary.id);
  const total = asCents(share + tipCents + (share > 0 ? rideCents : 0));
  const isNothingDue = check.dueAmountCents === 0;
  const missing = isNothingDue ? NOTHING_DUE : 'Choose your share';
  const isBusy = isReadingCard || isSubmitting;

  function dropCard() {
    // It may be why the payment was refused.
    setError(undefined);
    guestCard.dropCard();
  }

  function showFailure(message: string) {
    setError(message);
    tellRefused(message);
  }

  async function pay() {
    setError(undefined);
    setReadingCard(true);
    const card = await guestCard
      .readCard()
      .catch((err: unknown) => {
        handleError({ err, tags: { operationId: 'readGuestCard' } });
        showFailure(getErrorMessage(err, CARD_ERROR));
        return undefined;
      })
      .finally(() => setReadingCard(false));
    if (!card) return;
    const payment: GuestPayment = {
      ...part,
      requiredAmountCents: share,
      electiveTipAmountCents: tipCents,
      dueAmountCents: check.dueAmountCents,
      cardToken: card.cardToken,
      // One that is paid for may be a member's own, which no guest's payment can name.
      ...(comingRide && !comingRide.isPaid && { ride: { ...comingRide.bookingHandle, priceCents: rideCents } }),
    };
    const outcome = await submit(payment);
    if (outcome.kind !== 'refused') return;
    // Its driver may have canceled the ride since the page last looked at it.
    if (payment.ride) dispatch(refreshAfterRideBooking());
    showFailure(getErrorMessage(outcome.error, PAYMENT_ERROR));
  }

  return (
    <ReviewPage
      title={summary.merchantName}
      onLeave={onLeave}
      total={<ReviewTotal label={`Your total for check ${summary.displayNumber}`} amount={formatCents(total)} />}
      confirm={
        <ConfirmButton
          content={share > 0 ? `Pay ${formatCents(total)}` : missing}
          error={error}
          isLoading={isBusy}
          offReason={share === 0 ? missing : !guestCard.collector && 'Card payments aren’t available right now'}
          onPress={() => void pay()}
        />
      }
    >
      <OpenPaymentNotice summary={summary} />
      <CheckReceipt check={check} />
      <PaymentPreparation summary={summary} check={check} />
      {!isNothingDue && (
        <>
          <PartChoice summary={summary} check={check} split={split} />
          <TipSection tip={tip} />
        </>
      )}
      {/* Above the ride, which comes late and would push the fields away from under the finger. */}
      {!isNothingDue && <CardEntry guestCard={guestCard} isDisabled={isBusy} onDrop={dropCard} />}
      {/* One in place of a ride that is paid for would wait for another share, which they may never pay. */}
      {hasPaid ? (
        <RideAfterMeal orderId={summary.orderId} />
      ) : (
        <RideHome
          isGuest
          merchantId={summary.merchantId}
          orderId={summary.orderId}
          orderAmountCents={check.checkAmounts.requiredTotalAmountCents}
        />
      )}
      <DiningCheckoutFAQTermsLink />
    </ReviewPage>
  );
}

interface PaidShareProps {
  summary: DiningCheckSummary;
  check: DiningCheck;
  onPayAnother: () => void;
  onLeave: () => void;
}

/** Whoever has paid a part pays another one only by choosing it. No ride is offered here: nothing would pay for it. */
const PaidShare = ({ summary, check, onPayAnother, onLeave }: PaidShareProps) => (
  <ReviewPage
    title={summary.merchantName}
    onLeave={onLeave}
    total={
      <ReviewTotal label="You’ve paid your share. Left for your table" amount={formatCents(check.dueAmountCents)} />
    }
    confirm={
      <ConfirmButton
        content="Pay another share"
        offReason={check.dueAmountCents === 0 && NOTHING_DUE}
        onPress={onPayAnother}
      />
    }
  >
    <OpenPaymentNotice summary={summary} />
    <CheckReceipt check={check} />
    <RideAfterMeal orderId={summary.orderId} />
    <DiningCheckoutFAQTermsLink />
  </ReviewPage>
);

/** Leads on to the receipt once the payment is found. */
const OpenPaymentNotice = ({ summary }: { summary: DiningCheckSummary }) => (
  <OpenAttemptNotice
    submission={useGuestPaymentOptions(summary)}
    noun="payment"
    advice="We’re checking with the restaurant. If you try again, you’ll only be charged once."
  />
);

/** The check that a guest has chosen, and its payment. */
export function GuestCheck({ summary }: { summary: DiningCheckSummary }) {
  const dispatch = useAppDispatch();
  const { check, split } = useGuestCheck(summary);
  // Here, because the payment makes way while a split that has changed can't be read.
  const tipChoice = useState(FIRST_TIP);
  const hasPaid = useHasPaidByNumber(summary.id);
  const { comingRide } = useCheckRide(summary.orderId);
  const [isPayingAnother, setPayingAnother] = useState(false);
  const leave = () => void dispatch(selectCheck(undefined));
  const current = check.currentData?.check;
  const isOpen = current?.checkState === CheckStatus.OPEN;
  // A ride that isn't paid for comes with another share, or not at all.
  if (isOpen && hasPaid && comingRide?.isPaid !== false && !isPayingAnother) {
    const payAnother = () => setPayingAnother(true);
    return <PaidShare summary={summary} check={current} onPayAnother={payAnother} onLeave={leave} />;
  }
  // Without the table's split, the whole check would be taken for the guest's part.
  if (isOpen && split.currentData !== undefined) {
    const payment = { summary, check: current, split: split.currentData, tipChoice };
    return <Payment {...payment} onLeave={leave} />;
  }
  const missing = isOpen ? split : check;
  return (
    <Page title={summary.merchantName} onLeave={leave}>
      {/* The guest's own payment may be what closed the check. */}
      <OpenPaymentNotice summary={summary} />
      {(!current || isOpen) && !missing.isError && <LoadingRows count={5} />}
      {(!current || isOpen) && missing.isError && (
        <ErrorState
          title="We couldn’t load your check"
          onRetry={missing.refetch}
          error={missing.error}
          isRetrying={missing.isFetching}
        />
      )}
      {current && !isOpen && (
        <>
          <EmptyState
            role="status"
            icon="check-circle-regular"
            title="Your bill has already been paid."
            text="You can get up and go when you’re ready."
            action={{ label: 'Pay another check', onPress: leave }}
          />
          {/* Nobody else at the table pays for a guest's ride, so it may have been canceled. */}
          <RideAfterMeal orderId={summary.orderId} />
        </>
      )}
    </Page>
  );
}
