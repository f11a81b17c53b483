/*
 * Lets a member review and confirm the move of a booking to another flight, whether that costs
 * more, costs nothing or pays something back. The screen loads the booking and a quote, and mounts
 * ChangeCheckout inside the credits provider once it has both. PricingBridge reports the applied
 * credit into local state, which goes into useTravelPayment, and the resulting points and amount
 * due shape the footer, the price lines and the request. On confirmation the passengers are
 * checked first, then the submission compares a fresh quote with the one on screen and sends the
 * change. An accepted change ends in a receipt that leads to the booking.
 */
import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { useKeptChoice } from '@core/features/store/form-drafts';
import { useAppDispatch } from '@core/features/store/hooks';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { isRefusal } from '@core/services/errors/error-checks';
import { asDollars, ZERO_DOLLARS, ZERO_POINTS } from '@core/services/format/money';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useSubmission } from '@core/services/submission/use-submission';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { RowGroup } from '@kit/screen/rows';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { showToast } from '@kit/toasts/show-toast';
import { randomUuid } from '@platform/random';
import { StackActions } from '@react-navigation/native';
import { formatAmount, formatPoints } from '@travel/amounts';
import {
  type BladePassengerMatch,
  buildChangedPassengers,
  buildModificationInitialValues,
  toBladeFormValues,
} from '@travel/blade/change';
import { BladeRefundMethod } from '@travel/blade/enums';
import type { BladePassengerForms } from '@travel/blade/passengers';
import type { BladeBookingDetails, BladeChangeQuote, BladeChangeRequest } from '@travel/blade/types';
import { CheckoutBookingTypes } from '@travel/bookings/types';
import { TravelApiPattern } from '@travel/errors/codes';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import { bladeStrings } from '@travel/texts/ground-transport';
import { useState } from 'react';
import { BookingCard } from '../../travel-checkout/parts/BookingCard';
import { BookingFooter } from '../../travel-checkout/parts/BookingFooter';
import { KEEPS_UP } from '../../travel-checkout/parts/BookingView';
import { PriceCard } from '../../travel-checkout/parts/booking-details';
import { PointsEntry } from '../../travel-checkout/parts/PointsEntry';
import { CreditsNotLoaded, TravelCreditBase } from '../../travel-checkout/parts/tiles';
import { getCreditIcon, getCreditKey, getCreditTypeName } from '../../travel-checkout/rules';
import { TravelCreditsProvider, useTravelCreditsContext } from '../../travel-checkout/TravelCreditsProvider';
import { useBookingRefusal, useTravelErrorText } from '../../travel-checkout/use-booking-refusal';
import { useTravelCard } from '../../travel-checkout/use-travel-card';
import { useTravelPayment } from '../../travel-checkout/use-travel-payment';
import { BladeFlightSummaryCard } from '../parts/checkout';
import { usePassengerRows } from '../parts/PassengerSheet';
import { type BladeModificationPricingState, findBladeCredit, PricingBridge } from '../parts/PricingBridge';
import { RefundMethods } from '../parts/RefundMethods';
import { BladeChangeBookingCard } from '../parts/results';
import { getPassengerIds } from '../passenger-form';
import {
  bladeApi,
  refreshAfterBladePayment,
  refreshBladeFlights,
  useGetBladeBookingQuery,
  useGetBladeChangeQuoteQuery,
} from '../requests';
import { getFlightKey, useBladeChangeLookUp } from '../use-look-ups';

const screen = TravelTrackingScreens.BLADE_MANAGE_BOOKING;
/**
 * Also the prefix of the keys for kept choices below, so drafts of this checkout stay apart from
 * those of another booking type with the same order id.
 */
const bookingType = CheckoutBookingTypes.BLADE;

/** The forms start with what was booked. */
function getInitialForms({ passengers, rodedizaCreditUsed }: BladeBookingDetails): BladePassengerForms {
  // The ids follow the order of the booked passengers. ChangeCheckout relies on this when it pairs
  // ids[0] with passengers[0].
  const passengerIds = getPassengerIds(passengers.length);
  // Keyed by position as a string, so two passengers give the entries “0” and “1”. passengerIndex
  // comes after the spread and wins over a field of that name in the form values.
  const matches = passengers.map((passenger, passengerIndex): [string, BladePassengerMatch] => [
    String(passengerIndex),
    { ...toBladeFormValues(passenger), passengerIndex },
  ]);
  // Each id starts with an empty form, and the booked values come in through the match map.
  // Comparing with true turns a missing credit flag into false.
  return buildModificationInitialValues({
    passengerInitialValues: Object.fromEntries(passengerIds.map((id) => [id, {}])),
    passengerMatchMap: Object.fromEntries(matches),
    passengerIds,
    rodedizaCreditUsedInOriginal: rodedizaCreditUsed === true,
    originalPassengers: passengers,
  });
}

interface TileProps {
  /**
   * The part of the credit that is applied to this change, not the balance of the credit.
   */
  amount: number;
  freeFlightIds: string[];
  isDisabled: boolean;
}

/** Nothing without a credit, and then no divider either. */
function useBladeCreditTile({ amount, freeFlightIds, isDisabled }: TileProps) {
  const { credits, isError, enabledCreditsMap, toggleCredit } = useTravelCreditsContext();
  const credit = findBladeCredit(credits, freeFlightIds);
  // A failed load matters just when there is no list to work with. Credits that are already in
  // hand stay usable after an error.
  if (isError && credits.length === 0) return <CreditsNotLoaded title="BLADE credit" />;
  if (!credit) return null;
  // A credit without an entry in the map counts as off.
  const isOn = enabledCreditsMap[getCreditKey(credit)] === true;
  // The two subtitles use different amounts. If 50 of a credit of 200 is applied, the tile shows
  // 50 as taken off while it is on, and 200 as available while it is off.
  return (
    <TravelCreditBase
      icon={getCreditIcon(credit.type)}
      title={getCreditTypeName(credit.type)}
      subtitle={isOn ? `${formatAmount(amount)} off` : `${formatAmount(credit.amount)} available`}
      isToggled={isOn}
      isDisabled={isDisabled}
      onToggle={() => toggleCredit(credit)}
    />
  );
}

/**
 * Stands in until PricingBridge makes its first report, so the first render takes no credit off.
 */
const NOTHING_APPLIED: BladeModificationPricingState = {
  points: ZERO_POINTS,
  pointsInDollars: ZERO_DOLLARS,
  bladeCreditAmount: ZERO_DOLLARS,
  pointsFullyCoverPurchase: false,
  creditsFullyCoverPurchase: false,
};

interface Props {
  booking: BladeBookingDetails;
  quote: BladeChangeQuote;
  /** As the quote was asked for. The quote may not name its fare. */
  chosenFareId?: string;
  /**
   * Chosen by the screen and passed down, because the credits provider around this component needs
   * the card id as well.
   */
  card: ReturnType<typeof useTravelCard>;
  onChooseAnother: () => void;
  /** Why the booking can’t be moved to this flight any more. */
  refusedText?: string;
}

/**
 * Money can go either way here. amountDue > 0 brings in points, credits and a card, while
 * givesBack brings in the refund method and the “You get back” total.
 */
function ChangeCheckout({ booking, quote, chosenFareId, card: cardChoice, onChooseAnother, refusedText }: Props) {
  const { bladeOrderId, passengers, passengerCount, rodedizaCreditUsed } = booking;
  const { product, fareClass, amountDue, refund, newTotal, currentTotal } = quote;
  // The fare the quote names goes into the request, with the chosen one as a fallback. The recheck
  // keeps using chosenFareId, since its arguments have to match those of the screen’s query to
  // update the same cache entry.
  const fareClassId = fareClass?.fareClassId ?? chosenFareId;
  const dispatch = useAppDispatch();
  const { navigation, navigateTo } = useZelkNavigation();
  const showReceipt = useReceipt();
  const getErrorText = useTravelErrorText(TravelApiPattern.BLADE);
  const { card } = cardChoice;
  // Made once per mount and used both as the flow key and in the request, so confirming again from
  // this screen carries the same key.
  const [idempotencyKey] = useState(randomUuid);
  const [pricing, setPricing] = useState(NOTHING_APPLIED);
  // Both stay when the member goes back to choose another time.
  const { choice: forms, choose: setForms } = useKeptChoice(
    `${bookingType}:passengers:${bladeOrderId}`,
    getInitialForms(booking),
  );
  const { choice: chosenMethod, choose: setChosenMethod } = useKeptChoice<BladeRefundMethod | undefined>(
    `${bookingType}:refund:${bladeOrderId}`,
    undefined,
  );

  // The credit is the one value taken from this state. Points are read from the payment below.
  const { bladeCreditAmount } = pricing;
  const { credits } = useTravelCreditsContext();
  const credit = findBladeCredit(credits, quote.freeFlightCreditIds);
  // The credit goes in with its amount replaced by the applied part. With 50 applied from a credit
  // of 200, the payment has to count 50; passing the credit unchanged would count 200.
  const payment = useTravelPayment({
    bookingType,
    payable: asDollars(amountDue),
    credits: credit ? [{ ...credit, amount: bladeCreditAmount }] : [],
  });
  const { afterCredits, points, due, totalText } = payment;
  // A card is required just when something is left to pay. If points and credit bring the due
  // amount to zero, the change can go ahead without one.
  const refusal = useBookingRefusal({
    bookingType,
    cardId: card?.id,
    details: { passengers: forms, refundMethod: chosenMethod },
    unmet: due > 0 && !card ? bladeStrings.PAYMENT_METHOD_REQUIRED : undefined,
    title: 'We didn’t change your flight.',
    screen,
    trackingCode: TravelTrackingEvents.BLADE_MODIFY_ERROR,
  });
  // The kept choice may come from another flight whose quote offered other methods. If this quote
  // doesn’t list it, the first method applies, and an empty list gives undefined.
  const refundMethod = refund.methods.find((method) => method === chosenMethod) ?? refund.methods[0];
  // A fare that allows refunds gives nothing back for a flight that costs more.
  const givesBack = refund.eligible && refund.amount > 0;

  // The look-up is spread first, so the options written out here win over its own.
  const { submit, isSubmitting } = useSubmission<BladeChangeRequest, Partial<BladeBookingDetails>>({
    ...useBladeChangeLookUp(bladeOrderId),
    flowKey: idempotencyKey,
    describe: () => (amountDue > 0 ? `Flight change for ${totalText}` : 'Flight change'),
    resends: 1,
    // Gives a text for the member when the quote on screen no longer holds, and undefined when
    // nothing stands in the way. A failure that leaves the question open is thrown instead.
    async recheck({ newPublishedFareId }) {
      // The screen's own query, so that it shows the new price.
      const request = bladeApi.endpoints.getBladeChangeQuote.initiate(
        { bladeOrderId, newPublishedFareId, fareClassId: chosenFareId },
        { forceRefetch: true, subscribe: false },
      );
      // Without unwrap this resolves with either data or an error, so a refusal can be told from a
      // failed request without a catch.
      const { data: fresh, error: failure } = await dispatch(request);
      if (isRefusal(failure)) {
        // The seats are gone, or the booking was canceled elsewhere.
        dispatch(refreshAfterBladePayment());
        return getErrorText(failure);
      }
      if (failure || !fresh) throw failure;
      // Compared as instants, so the same moment written with another offset is no move: 10:00Z
      // equals 12:00+02:00. A time that can’t be parsed counts as moved, because NaN differs from
      // itself.
      if (Date.parse(fresh.product.departureDatetime) !== Date.parse(product.departureDatetime)) {
        return 'This flight has moved to another time. Please review it.';
      }
      // Both amounts are needed. For a cheaper flight the amount due can stay 0 while the refund
      // drops from 80 to 60, and comparing the due amount alone would miss that.
      if (fresh.amountDue !== amountDue || fresh.refund.amount !== refund.amount) {
        // The booking may have been changed elsewhere.
        dispatch(refreshAfterBladePayment());
        return 'The price of this flight has changed. Please review the new total.';
      }
      // With nothing to pay there is no payment to check again.
      return amountDue > 0 ? payment.recheck() : undefined;
    },
    send(request, attempt) {
      // Pinned before the request leaves, so the attempt already names its flight if no answer
      // comes back. unwrap then turns a failed answer into a rejection.
      attempt.pin({ flight: getFlightKey(product) });
      return dispatch(bladeApi.endpoints.changeBladeBooking.initiate(request, { track: false })).unwrap();
    },
  });

  // Called as a hook and not rendered as a component, so that RowGroup receives null itself when
  // there is no credit. An element that renders nothing would still be a child.
  const creditTile = useBladeCreditTile({
    amount: bladeCreditAmount,
    freeFlightIds: quote.freeFlightCreditIds,
    isDisabled: isSubmitting,
  });
  const ids = getPassengerIds(passengerCount);
  // When rodedizaCreditUsed is set, the first passenger stays as booked: the rows get that id as
  // fixed, and the payload is built with the booked details.
  const fixedPassenger = rodedizaCreditUsed ? passengers[0] : undefined;
  const rows = usePassengerRows({
    ids,
    forms,
    fixedId: fixedPassenger && ids[0],
    isDisabled: isSubmitting,
    // The change is merged over the current forms, so passengers it doesn’t mention keep their
    // values.
    onChange: (changed) => setForms({ ...forms, ...changed }),
  });

  const buildPassengersPayload = () => ({ passengers: buildChangedPassengers(forms, fixedPassenger) });

  // Clears the stack first, so going back from the booking doesn’t return to a change that is
  // already done.
  function openBooking() {
    if (!bladeOrderId) return;
    navigation.popToTop();
    navigateTo('BladeBooking', { bladeOrderId });
  }

  async function handleConfirmChange() {
    if (!refusal.begin() || !bladeOrderId) return;
    // Incomplete passenger details open the form concerned, and nothing is sent.
    if (rows.missingId) return rows.open(rows.missingId);
    const isPaid = amountDue > 0;
    // Fields that don’t apply are left out, as spreading false or undefined adds nothing. If 120
    // is due and points cover it all, the request has points but no cardId. A fixed passenger
    // traveling alone can’t have changed, so passengers is omitted; with two travelers the list is
    // sent, the fixed one included.
    const outcome = await submit({
      orderId: bladeOrderId,
      newPublishedFareId: product.id,
      idempotencyKey,
      fareClassId,
      ...(refund.eligible && refundMethod && { refundMethod }),
      ...(isPaid && due > 0 && card && { cardId: String(card.id) }),
      ...(isPaid && points > 0 && { points }),
      ...(isPaid && bladeCreditAmount > 0 && { bladeCreditAmount }),
      ...(!(fixedPassenger && passengerCount <= 1) && { passengers: buildPassengersPayload() }),
    });
    if (outcome.kind === 'refused') refusal.report(outcome.error);
    // Any outcome other than accepted ends here, so the toast, the success event and the receipt
    // stand for a change that went through.
    if (outcome.kind !== 'accepted') return;
    showToast({ title: bladeStrings.BOOKING_MODIFIED_SUCCESSFULLY, type: 'positive', animationType: 'TOP' });
    void trackEvent(ZelkEventType.SUCCESS, {
      code: TravelTrackingEvents.BLADE_MODIFY_SUCCESS,
      metadata: { screen, orderId: bladeOrderId, publishedFareId: String(product.id) },
    });
    showReceipt(undefined, openBooking);
  }

  // PricingBridge gets the total before points and credit, since it works out what to take off.
  // The refused text is held back during submission, because the recheck refetches the same quote
  // and its refusal would otherwise show up in the footer midway. In the price lines, new seats at
  // 500, booked seats at 380 and a credit of 20 read as 500, −380 and −20.
  return (
    <>
      <PricingBridge totalDue={amountDue} freeFlightIds={quote.freeFlightCreditIds} onStateChange={setPricing} />
      <Page
        title="Review your change"
        testID="blade-change-checkout"
        footer={
          <BookingFooter
            goneMessage={isSubmitting ? undefined : refusedText}
            chooseAnother={{ content: 'Choose another flight', onPress: onChooseAnother }}
            content={amountDue > 0 ? `Change for ${totalText}` : 'Confirm change'}
            error={refusal.error}
            isLoading={isSubmitting || (amountDue > 0 && payment.isSettling)}
            offReason={payment.offReason}
            onPress={() => void handleConfirmChange()}
          />
        }
      >
        <BladeChangeBookingCard booking={booking} fareName={booking.fareClassName} />
        <BladeFlightSummaryCard flight={product} fareName={fareClass?.name} passengers={passengerCount} />
        {rows.rows}
        {amountDue > 0 && (
          <>
            <RowGroup title="Points and credits">
              {creditTile}
              <PointsEntry bookingType={bookingType} total={afterCredits} />
            </RowGroup>
            <BookingCard {...cardChoice.payWith} isDisabled={isSubmitting} />
          </>
        )}
        {givesBack && refund.methods.length > 1 && refundMethod && (
          <RefundMethods
            methods={refund.methods}
            selected={refundMethod}
            isDisabled={isSubmitting}
            onSelect={setChosenMethod}
          />
        )}
        <PriceCard
          lines={[
            newTotal > 0 && { label: 'New seats', value: formatAmount(newTotal) },
            currentTotal > 0 && { label: 'Booked seats', value: formatAmount(-currentTotal) },
            bladeCreditAmount > 0 && { label: bladeStrings.BLADE_CREDIT, value: formatAmount(-bladeCreditAmount) },
            points > 0 && { label: formatPoints(points), value: formatAmount(-payment.pointsValue) },
          ]}
          total={
            givesBack
              ? { label: 'You get back', value: formatAmount(refund.amount) }
              : { label: 'Due now', value: formatAmount(due) }
          }
        />
        {givesBack && refund.methods.length === 1 && refundMethod === BladeRefundMethod.BLADE_CREDIT && (
          <Secondary.Sm>You get the difference as a BLADE credit for your next flight.</Secondary.Sm>
        )}
        {refund.amount > 0 && !refund.eligible && (
          <Secondary.Sm>Your fare doesn’t pay back the difference to a cheaper flight.</Secondary.Sm>
        )}
      </Page>
    </>
  );
}

/** Moves a booking to another flight. */
export default function BladeChangeCheckoutScreen({ route }: ScreenProps<'BladeChangeCheckout'>) {
  const { bladeOrderId, publishedFareId: newPublishedFareId, fareClassId } = route.params;
  const { navigation } = useZelkNavigation();
  const dispatch = useAppDispatch();
  // After a reload or by a link, this screen is the only one.
  function chooseAnother() {
    // The flights are refreshed before going back, so the search doesn’t offer the list that held
    // a flight now refused.
    dispatch(refreshBladeFlights());
    // popTo returns to a search that is already in the stack and otherwise puts one in place of
    // this screen.
    navigation.dispatch(StackActions.popTo('BladeChangeSearch', { bladeOrderId }));
  }
  const getErrorText = useTravelErrorText(TravelApiPattern.BLADE);
  const card = useTravelCard(bookingType, bladeOrderId);
  const booking = useGetBladeBookingQuery(bladeOrderId, KEEPS_UP);
  // Seats and prices can change while the app is in the background, so the quote is asked for
  // again on focus.
  const quote = useGetBladeChangeQuoteQuery(
    { bladeOrderId, newPublishedFareId, fareClassId },
    { refetchOnFocus: true },
  );
  // currentData belongs to the present arguments, so a quote for another flight isn’t shown in the
  // meantime. A refetch that fails later leaves it in place: the checkout stays mounted with its
  // entries, and a refusal reaches it as refusedText. Credits are skipped while the card loads and
  // when nothing is due.
  if (booking.currentData && quote.currentData) {
    return (
      <ThemeProvider colorOptions={{ context: 'travel' }}>
        <TravelCreditsProvider
          bookingType={bookingType}
          purchaseId={bladeOrderId}
          bookingAmount={quote.currentData.amountDue}
          passengers={booking.currentData.passengerCount}
          bookingId={bladeOrderId}
          cardId={card.card && String(card.card.id)}
          skip={quote.currentData.amountDue === 0 || card.isLoading}
        >
          <ChangeCheckout
            booking={booking.currentData}
            quote={quote.currentData}
            chosenFareId={fareClassId}
            card={card}
            onChooseAnother={chooseAnother}
            refusedText={isRefusal(quote.error) ? getErrorText(quote.error) : undefined}
          />
        </TravelCreditsProvider>
      </ThemeProvider>
    );
  }
  // Reached while at least one of the two results is missing. If both failed, the error of the
  // booking is the one shown.
  const error = booking.error ?? quote.error;
  // A refusal is an answer about this flight, so trying again wouldn’t help and the member is sent
  // to choose another. Other errors offer a retry.
  const isGone = isRefusal(error);
  return (
    <Page title="Review your change" testID="blade-change-checkout">
      {!error && <LoadingRows count={4} />}
      {isGone && (
        <EmptyState
          icon="helicopter-regular"
          title="This change isn’t possible"
          text={getErrorText(error)}
          action={{ label: 'Choose another flight', onPress: chooseAnother }}
        />
      )}
      {error && !isGone && (
        <ErrorState
          title="We couldn’t load this change"
          isRetrying={booking.isFetching || quote.isFetching}
          error={error}
          onRetry={() => {
            // Just the query that failed is repeated, or both if both did.
            if (booking.error) void booking.refetch();
            if (quote.error) void quote.refetch();
          }}
        />
      )}
    </Page>
  );
}
