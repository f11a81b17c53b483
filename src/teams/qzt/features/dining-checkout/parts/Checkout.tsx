import { displayMethod } from '@app/shared/wallet/method-display';
import { PayWithSection } from '@app/shared/wallet/PayWith';
import { useCardChoice } from '@app/shared/wallet/use-card-choice';
import { PointsAndCreditSheet } from '@app/teams/platform/features/checkout-core/parts/PointsAndCreditSheet';
import { ZelkCashToggleRow } from '@app/teams/platform/features/checkout-core/parts/ZelkCashToggleRow';
import { DiningCreditType, selectDiningCredits } from '@core/features/checkout/credits';
import { useAppliedZelkCash } from '@core/features/checkout/use-applied-zelk-cash';
import type { DiningPayment } from '@core/features/dining/payment';
import { breakDownPayment, describeShares, NOTHING_DUE } from '@core/features/dining/rules';
import { appliedCreditsSelector, selectDiningCheckout, setTip, startDiningCheckout } from '@core/features/dining/state';
import { type DiningCheck, type DiningVisit, SplitType } from '@core/features/dining/types';
import { useCheckRide } from '@core/features/rides/check-ride';
import { useAppDispatch } from '@core/features/store/hooks';
import { getUserCredits } from '@core/features/user-credits/requests';
import { selectUserCreditsState } from '@core/features/user-credits/state';
import { COVERED_BY_REWARDS } from '@core/features/zelk-cash/messages';
import {
  asCents,
  convertCentsToDollarTyped,
  convertDollarsToCentsTyped,
  formatCents,
  formatCurrencyIncludingCents,
  ZERO_CENTS,
  ZERO_DOLLARS,
} from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import ZelkIcon from '@kit/icons/ZelkIcon';
import { ConfirmButton, ReviewPage, ReviewTotal } from '@kit/screen/ReviewPage';
import { ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { toAlreadyPaidConfirmation, toPaidConfirmation } from '../confirmation';
import { earningNoteOf } from '../earning-note';
import { useFirebaseConnection2 } from '../live/use-split-items';
import { useHasPaidByNumber } from '../paid-by-number';
import { pickCardOfOrder } from '../tab-card';
import { usePayCheck } from '../use-pay-check';
import { useFittingDiningPoints, usePointsCalculation } from '../use-points-calculation';
import { type SplitPaymentValues, useSplitPaymentValues } from '../use-split-payment-values';
import { useTip } from '../use-tip';
import { CheckReceipt } from './CheckReceipt';
import { DiningCheckoutFAQTermsLink } from './DiningCheckoutFAQTermsLink';
import { EvenSplitBar } from './EvenSplitBar';
import { EarnPanel, PaymentSummary } from './PaymentSummary';
import { RestaurantRewards, useRestaurantRewards } from './RestaurantRewards';
import { RideAfterMeal, RideHome } from './RideHome';
import { SplitSheet } from './SplitSheet';
import { TipSection } from './tips';

function describeSplit(split: SplitPaymentValues) {
  const { splitType, itemIds, sharesSelected, numberOfShares, shareCents, paidCents, isDone } = split;
  if (isDone) return 'You’ve paid your share';
  if (splitType === SplitType.EVEN_SPLIT) return describeShares(sharesSelected, numberOfShares);
  if (splitType === SplitType.BY_ITEM) {
    if (itemIds.length === 0) return 'Choose what you had';
    return itemIds.length === 1 ? '1 item' : `${itemIds.length} items`;
  }
  if (splitType === SplitType.CUSTOM_AMOUNTS) {
    return shareCents > 0 ? formatCents(shareCents) : 'Choose your amount';
  }
  return paidCents > 0 ? 'You’re paying what’s left' : 'You’re paying the whole check';
}

const isPartOf = ({ splitType }: SplitPaymentValues) =>
  splitType !== SplitType.NONE && splitType !== SplitType.REMAINING_BALANCE;

interface Props {
  visit: DiningVisit;
  check: DiningCheck;
}

/** Reviews and pays the check of a visit, or the member's part of it. */
export function Checkout({ visit, check }: Props) {
  const dispatch = useAppDispatch();
  // A link can open another check over this one.
  const isInFront = useIsFocused();
  useLayoutEffect(() => {
    if (isInFront) dispatch(startDiningCheckout(check.id));
  }, [dispatch, isInFront, check.id]);
  const orderId = visit.orderId ?? '';
  const { paidAmountCents: ownPaidCents = ZERO_CENTS } = visit;
  const hasPaidByNumber = useHasPaidByNumber(check.id);
  const hasPaid = ownPaidCents > 0 || hasPaidByNumber;
  const split = useSplitPaymentValues(orderId, check, hasPaid);
  const { shareCents } = split;
  const choices = useSelector(selectDiningCheckout);
  const tip = useTip(check, shareCents, choices.tip, (choice) => void dispatch(setTip(choice)));
  const tipCents = shareCents > 0 ? tip.selectedTip.tipAmountCents : ZERO_CENTS;

  const { card, cardProblem, payWith } = useCardChoice('dining', {
    pickFirst: pickCardOfOrder(orderId),
    purchaseId: check.id,
  });

  // The restaurant's rewards would take the card's place under the finger.
  const areRewardsAwaited = useBriefWait(useRestaurantRewards(visit.merchantId).isLoading);

  const diningCredits = useSelector(selectDiningCredits);
  const chosenCredit = useSelector(appliedCreditsSelector);
  // It may have been spent elsewhere meanwhile.
  const appliedCredit = diningCredits.some(({ value }) => value === chosenCredit) ? chosenCredit : ZERO_DOLLARS;
  const { isLoading: areCreditsLoading, error: haveCreditsFailed } = useSelector(selectUserCreditsState);
  const areCreditsUnknown = diningCredits.length === 0 && (areCreditsLoading || haveCreditsFailed);
  const { appliedPoints, creditAvailable, isCreditKnown, isLoadingPoints } = usePointsCalculation(
    areCreditsUnknown ? undefined : diningCredits,
  );
  const creditValueCents = convertDollarsToCentsTyped(appliedCredit);
  const afterCreditCents = asCents(Math.max(0, shareCents + tipCents - creditValueCents));
  const { points, pointsCents, ...fitting } = useFittingDiningPoints(afterCreditCents);
  const cash = useAppliedZelkCash({ amount: asCents(afterCreditCents - pointsCents), creditCardId: card?.id });
  const breakdown = breakDownPayment(shareCents, tipCents, {
    creditCents: creditValueCents,
    pointsCents,
    zelkCashCents: cash.appliedCash,
  });
  useEffect(() => void dispatch(getUserCredits()), [dispatch]);
  useRetryFailed(haveCreditsFailed, () => void dispatch(getUserCredits()));

  const splitSheet = useRef<SheetHandle>(null);
  const rewardsSheet = useRef<SheetHandle>(null);
  const [isSplitOpen, setIsSplitOpen] = useState(false);
  const live = useFirebaseConnection2({ isOpen: isSplitOpen, orderId, checkId: check.id });

  const { comingRide } = useCheckRide(orderId);
  const paid = {
    visit,
    check,
    breakdown,
    points,
    cards: card ? [card, ...payWith.methods] : payWith.methods,
    split,
    ridePriceCents: comingRide?.rideDetails.cost?.priceCents,
  };
  const { pay, error, isPaying } = usePayCheck({
    visit,
    check,
    cardId: card?.id,
    choices: [choices, cash.isEnabled],
    refetchSplit: split.refetch,
    describePaid: (result) => toPaidConfirmation(paid, result),
    describeAlreadyPaid: () => toAlreadyPaidConfirmation(paid),
  });

  const isPart = isPartOf(split);
  // Another tip, share or card changes how much Zelk Cash can pay, and with it what the card is charged.
  const isCashSettling = cash.isEnabled && cash.isFetching;
  const isSettled = !split.isLoading && !split.isSettling && fitting.isSettled && !isCashSettling;

  function confirm() {
    if (shareCents === 0) return splitSheet.current?.open();
    const payment: DiningPayment = {
      orderId,
      checkId: check.id,
      requiredTotalAmountCents: check.checkAmounts.requiredTotalAmountCents,
      requiredAmountCents: shareCents,
      dueAmountCents: check.dueAmountCents,
      tip: tipCents,
      chargedAmount: breakdown.cardCents,
      cardId: card?.id,
      isZelkCard: card?.isZelkCard === true,
      points,
      credits:
        breakdown.creditCents > 0
          ? [
              {
                type: DiningCreditType.DINING_UNIVERSAL,
                valueCents: creditValueCents,
                amountCents: breakdown.creditCents,
              },
            ]
          : [],
      ...(breakdown.zelkCashCents > 0 && { zelkCashRedemption: { amountCents: breakdown.zelkCashCents } }),
      ...(split.splitType === SplitType.BY_ITEM && { itemDetails: split.itemIds.map((itemId) => ({ itemId })) }),
      expectedSplitPaymentConfig: split.expected,
    };
    void pay(payment);
  }

  function describeRewards(): string {
    const applied = [
      breakdown.creditCents > 0 && `${formatCents(breakdown.creditCents)} credit`,
      points > 0 && `${formatNumber(points)} points`,
    ].filter(Boolean);
    if (fitting.retry) return 'We couldn’t use your points. Please choose them again.';
    if (applied.length > 0) return applied.join(' and ');
    if (isLoadingPoints) return 'Checking your balance…';
    return isCreditKnown
      ? `${formatCurrencyIncludingCents.format(creditAvailable)} available`
      : 'Choose what to use on this check';
  }

  const due = formatCents(breakdown.cardCents);
  const isNothingDue = check.dueAmountCents === 0;
  function nameAction(): string {
    if (isNothingDue) return NOTHING_DUE;
    if (split.hasFailed) return 'Pay';
    if (split.isDone) return 'Pay another share';
    if (shareCents === 0) return 'Choose your share';
    return breakdown.cardCents > 0 ? `Pay ${due}` : 'Confirm payment';
  }
  function findProblem() {
    if (isNothingDue) return NOTHING_DUE;
    if (split.hasFailed) return 'Try again to see your share';
    // The card must not pay in their place.
    if (shareCents > 0 && fitting.retry) return 'Choose your points again';
    return shareCents > 0 && breakdown.cardCents > 0 && cardProblem;
  }

  function renderTotal() {
    if (!split.isDone) {
      return (
        <ReviewTotal
          label="You pay"
          amount={split.isLoading ? undefined : due}
          isEstimate={!isSettled}
          unavailableText={split.hasFailed ? 'Unavailable' : undefined}
        />
      );
    }
    if (ownPaidCents > 0) return <ReviewTotal label="You paid, before tip" amount={formatCents(ownPaidCents)} />;
    return (
      <ReviewTotal label="You’ve paid your share. Left for your table" amount={formatCents(check.dueAmountCents)} />
    );
  }

  return (
    <ReviewPage
      testID="dining-checkout"
      title={visit.merchantName}
      total={renderTotal()}
      confirm={
        <ConfirmButton
          content={nameAction()}
          error={error}
          // Nobody agrees to a card that they can't see, while the restaurant's rewards may pay a part.
          isLoading={isPaying || !isSettled || areRewardsAwaited}
          offReason={findProblem()}
          onPress={confirm}
        />
      }
    >
      <CheckReceipt check={check} />

      {!isNothingDue && (
        <RowGroup title="Your share">
          {split.hasFailed ? (
            <ItemRow
              icon="users-regular"
              title="Split the check"
              note="We couldn’t check how your table splits it."
              trailing={<RetryButton size="small" color="secondary" onRetry={split.refetch} />}
            />
          ) : (
            <LinkRow
              icon="users-regular"
              title="Split the check"
              note={describeSplit(split)}
              onPress={() => splitSheet.current?.open()}
            />
          )}
        </RowGroup>
      )}
      {split.splitType === SplitType.EVEN_SPLIT && split.numberOfShares !== undefined && (
        <EvenSplitBar
          numberOfPayers={split.numberOfShares}
          numberOfSharesChosen={split.isDone ? 0 : split.sharesSelected}
          table={split.table}
        />
      )}
      {split.hasLostItems && (
        <Secondary.Sm role="status">
          One of your items was paid for or taken off the check, so it’s off your share.
        </Secondary.Sm>
      )}

      {shareCents > 0 && (
        <>
          <TipSection tip={tip} />

          <RowGroup title="Use your rewards">
            <LinkRow
              icon="zelk-points-regular"
              title="Points and credit"
              note={describeRewards()}
              onPress={() => rewardsSheet.current?.open()}
            />
            <ZelkCashToggleRow
              amount={breakdown.afterRewardsCents}
              creditCardId={card?.id}
              disabledReason={breakdown.afterRewardsCents === 0 ? COVERED_BY_REWARDS : undefined}
            />
          </RowGroup>
          <RestaurantRewards visit={visit} checkId={check.id} />
          {/* Above the ride, which comes late and would take its place under the finger. */}
          <PayWithSection {...payWith} isLoading={payWith.isLoading || areRewardsAwaited} noteOf={earningNoteOf} />
        </>
      )}
      {/* Another ride would wait for another share, which they may never pay. */}
      {hasPaid ? (
        <RideAfterMeal orderId={orderId} />
      ) : (
        <RideHome merchantId={visit.merchantId} orderId={orderId} orderAmountCents={breakdown.totalCents} />
      )}
      {shareCents > 0 && (
        <>
          <PaymentSummary breakdown={breakdown} isSplit={isPart} cardName={card && displayMethod(card).title} />
          {card && (
            <EarnPanel
              merchantId={visit.merchantId}
              merchantName={visit.merchantName}
              cardCents={breakdown.cardCents}
              isZelkCard={card.isZelkCard === true}
            />
          )}
        </>
      )}
      <DiningCheckoutFAQTermsLink />
      <Box alignItems="center" aria-hidden>
        <ZelkIcon name="zelk-logo" size={28} />
      </Box>

      <SplitSheet
        ref={splitSheet}
        orderId={orderId}
        check={check}
        split={split}
        live={live}
        onOpened={() => setIsSplitOpen(true)}
        onClosed={() => setIsSplitOpen(false)}
        onClose={() => splitSheet.current?.close()}
      />
      <PointsAndCreditSheet
        ref={rewardsSheet}
        checkAmount={convertCentsToDollarTyped(breakdown.totalCents)}
        appliedCredit={appliedCredit}
        // Those that couldn’t be valued stay on there, to be applied again or taken off.
        appliedPoints={fitting.retry ? appliedPoints : points}
        creditCardId={card?.id}
        onDone={() => rewardsSheet.current?.close()}
        onPointsValue={() => void fitting.retry?.()}
        onCredit={() => {}}
      />
    </ReviewPage>
  );
}
