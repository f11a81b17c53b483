/*
 * Turns the checkout state, the wallet and the point balance into the price lines and the booking
 * button at the foot of the checkout. `usePayment` settles how the total is split between card,
 * Zelk Cash and points, and the component derives from it the label, the reason the button is off
 * and the request that `book` sends. The totals on screen also go into that request, so the
 * submission can compare them with a fresh price. An accepted booking is dispatched to the store,
 * while a refusal becomes a notice plus either a sheet or an error on the button.
 */
import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { useReceipt, useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { useAppliedZelkCash } from '@core/features/checkout/use-applied-zelk-cash';
import {
  experienceBooked,
  selectCheckoutData,
  selectExperienceCheckout,
  selectSelectedAddOns,
} from '@core/features/experiences/state';
import type { AddOnOption, ExperiencePayment } from '@core/features/experiences/types';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { asCents, formatCents, ZERO_CENTS } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { ConfirmButton } from '@kit/screen/ReviewPage';
import { ValueLine } from '@kit/screen/rows';
import { TotalLine } from '@kit/screen/TotalLine';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { type CheckoutTotals, getExperienceUseCase } from '../rules';
import { openExperienceBookingErrorSheet } from './ExperienceBookingErrorSheet';
import { useBookExperience } from './use-book-experience';
import { useIsInPoints } from './use-is-in-points';

interface Props {
  experienceId: string;
  experienceTitle: string;
  startsAt?: string;
  checkoutTotals: CheckoutTotals;
  /** What is offered now: the booking leaves out an add-on that the member can no longer take off. */
  addOnOptions?: readonly AddOnOption[];
  experienceCategory?: string;
  /** Why no card can pay. */
  cardProblem?: string;
  /** The booking has been placed. */
  isBooked: boolean;
}

/** What each way to pay covers, worked out for the current card and total. */
function usePayment({ totalCostCents, totalCostPoints, isFree }: CheckoutTotals, category?: string) {
  const { paymentMethod } = useSelector(selectExperienceCheckout);
  const { creditCards, loadingWallet } = useWallet();
  // The checkout state names the card by `uuid`, but Zelk Cash is worked out by the wallet's `id`.
  // While the wallet has no card with that `uuid`, the id is undefined and `getPayment` yields no
  // card payment.
  const creditCardId = creditCards.find(({ uuid }) => uuid === paymentMethod?.cardId)?.id;
  const { isEnabled, appliedCash, isFetching } = useAppliedZelkCash({ amount: totalCostCents, creditCardId });
  const isInPoints = useIsInPoints({ totalCostPoints, totalCostCents });
  // The service checks a balance that the app couldn't load.
  const availablePoints = useAvailablePoints() ?? totalCostPoints;
  // Points pay for the whole booking, so applied Zelk Cash counts as zero then. Otherwise the
  // footer would show a Zelk Cash line and `cashQuestion` would be filled for a booking that takes
  // no money.
  const cashCents = isInPoints ? ZERO_CENTS : appliedCash;

  // `zelkCash.isEnabled` follows the amount, not the member's switch: a switch that is on with
  // nothing to apply sends false and 0.
  function getPayment(): ExperiencePayment | undefined {
    if (isInPoints) return { paymentType: 'POINTS' };
    return paymentMethod && creditCardId
      ? { ...paymentMethod, zelkCash: { isEnabled: cashCents > 0, amount: cashCents } }
      : undefined;
  }

  // With a total of 8000 cents and 1500 of Zelk Cash, `cardCents` is 6500. `missingPoints` can
  // rise above zero only when the total has no money price, because `useIsInPoints` otherwise
  // demands a sufficient balance: a cost of 5000 against 3200 gives 1800, and a balance that isn't
  // loaded gives 0.
  return {
    cashQuestion:
      cashCents > 0 && creditCardId
        ? { useCase: getExperienceUseCase(category), amountCents: totalCostCents, creditCardId }
        : undefined,
    isInPoints,
    creditCardId,
    missingPoints: isInPoints ? Math.max(0, totalCostPoints - availablePoints) : 0,
    usesZelkCash: isEnabled,
    cashCents,
    cardCents: asCents(isInPoints ? 0 : totalCostCents - cashCents),
    payment: isFree ? undefined : getPayment(),
    isSettling: !isFree && !isInPoints && (loadingWallet || (isEnabled && isFetching)),
  };
}

export function ExperienceCheckoutFooter({
  experienceId,
  experienceTitle,
  startsAt,
  checkoutTotals,
  addOnOptions = [],
  experienceCategory,
  cardProblem,
  isBooked,
}: Props) {
  const dispatch = useAppDispatch();
  const { totalCostCents, totalCostPoints, isFree } = checkoutTotals;
  const chosen = useSelector(selectCheckoutData);
  const { ticketOptionId = '', quantity = 1 } = chosen ?? {};
  const selectedAddOns = useSelector(selectSelectedAddOns(addOnOptions));
  const {
    payment,
    creditCardId,
    isInPoints,
    missingPoints,
    usesZelkCash,
    cashCents,
    cardCents,
    isSettling,
    cashQuestion,
  } = usePayment(checkoutTotals, experienceCategory);
  const { submit, isSubmitting } = useBookExperience(experienceId);
  const showReceipt = useReceipt();
  const showRefusal = useRefusalNotice();
  const { error, setError } = useCheckoutError(undefined, {
    // A replaced card keeps this id.
    cardId: isInPoints ? 'POINTS' : creditCardId,
    details: [chosen, usesZelkCash],
  });

  // Spots for points alone and an add-on for money alone have no price together, and neither has a time that is gone.
  const hasPrice = isFree || totalCostCents > 0 || totalCostPoints > 0;

  // A card problem must not block a booking that no card pays for. When there is one, it also ends
  // the wait for a card below, so the button gives the reason and doesn't keep loading.
  const unmetCard = isFree || isInPoints ? undefined : cardProblem;
  /** The checkout gets the card that the row shows a moment later. */
  const isWaitingForCard = hasPrice && !isFree && !payment && !unmetCard;

  // The order decides which reason shows. A placed booking comes first, and a missing price comes
  // before points and card, since neither can be judged without a total. Selected add-ons tell a
  // mix that can't be priced from a time that is gone.
  function getOffReason() {
    if (isBooked) return 'You’re booked';
    if (!hasPrice) {
      return selectedAddOns.length > 0
        ? 'Your add-ons and spots can’t be paid for together. Take off an add-on.'
        : 'This time is no longer offered. Go back and choose another one.';
    }
    return missingPoints > 0 ? `You need ${formatNumber(missingPoints)} more points` : unmetCard;
  }

  function getLabel() {
    if (isBooked) return 'Booked';
    if (!hasPrice) return 'Book';
    if (isFree) return 'Book for free';
    return isInPoints ? `Book for ${formatNumber(totalCostPoints)} points` : `Book for ${formatCents(cardCents)}`;
  }

  async function book() {
    setError(undefined);
    // `totalCostCents` is the full price before Zelk Cash, so it can be higher than the amount on
    // the button; the part that Zelk Cash covers travels inside `payment`. A free booking has no
    // `payment` key at all.
    const request = {
      experienceId,
      ticketOptionId,
      quantity,
      selectedAddOnIds: selectedAddOns.map(({ id }) => id),
      totalCostCents,
      totalCostPoints,
      ...(payment && { payment }),
    };
    const outcome = await submit({ request, title: experienceTitle, startsAt, cashQuestion });
    if (outcome.kind === 'accepted') {
      const showTicket = () => dispatch(experienceBooked({ experienceId, ticketOptionId, booking: outcome.answer }));
      // Whoever has left may have opened the checkout of this experience anew.
      showTicket();
      showReceipt(`${experienceTitle} is booked`, showTicket);
    }
    // An accepted booking has been handled above, and any other outcome that isn't a refusal ends
    // here without a message from this component.
    if (outcome.kind !== 'refused') return;
    const areSpotsGone = outcome.error.code === 'SPOTS_UNAVAILABLE';
    const message = getErrorMessage(
      outcome.error,
      areSpotsGone
        ? 'The spots you chose are no longer available.'
        : 'We couldn’t complete your booking. Please try again.',
    );
    showRefusal(`We didn’t book ${experienceTitle}`, message);
    // The notice is shown for both kinds of refusal. When the spots are gone, the sheet takes the
    // place of the error on the button, so `setError` is skipped.
    if (areSpotsGone) return openExperienceBookingErrorSheet();
    setError(message);
  }

  return (
    <>
      {/* The Zelk Cash that was used is gone from the balance, so the amounts would say that more was paid. */}
      {!isBooked && (
        <View>
          {cashCents > 0 && (
            <>
              <ValueLine label="Total" value={formatCents(totalCostCents)} />
              <ValueLine
                label="Zelk Cash"
                value={formatCents(-cashCents)}
                valueColor="validation/foreground/content/success"
              />
            </>
          )}
          {!isFree && hasPrice && (
            <TotalLine
              label="You pay"
              value={isInPoints ? `${formatNumber(totalCostPoints)} points` : formatCents(cardCents)}
            />
          )}
        </View>
      )}
      <ConfirmButton
        content={getLabel()}
        error={error}
        isLoading={isSubmitting || isSettling || isWaitingForCard}
        offReason={getOffReason()}
        onPress={() => void book()}
      />
    </>
  );
}
