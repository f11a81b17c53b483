import { submitThroughVault } from '@app/shared/card-entry/submit-through-vault';
import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { useFlag } from '@core/features/flags/flag-client';
import { useAppDispatch } from '@core/features/store/hooks';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { getCustomProperties } from '@core/services/errors/readers';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { format } from '@core/services/errors/zelk-error';
import { asDollars } from '@core/services/format/money';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { useSubmission } from '@core/services/submission/use-submission';
import { isBeforeCurrentTime } from '@core/services/time/current-time';
import { useClock } from '@core/services/time/use-time';
import { ownValue } from '@core/services/utilities/own-value';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ConfirmButton } from '@kit/screen/ReviewPage';
import { RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { showToast } from '@kit/toasts/show-toast';
import type { VaultCollector } from '@platform/card-vault/types';
import { formatAmount, formatPoints, getCostNumber, isInDollars } from '@travel/amounts';
import { isPendingBooking } from '@travel/bookings/status';
import { CheckoutBookingTypes } from '@travel/bookings/types';
import { TravelApiPattern } from '@travel/errors/codes';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import {
  type BookedFlight,
  CHANGES_PATH,
  type FlightChangeOrder,
  flightBookingApi,
  flightChangeSchema,
  refreshFlightChanges,
  useGetFlightBookingQuery,
  useGetFlightChangeOfferQuery,
} from '@travel/flights/booking-requests';
import { FlightChangeRefundTo } from '@travel/flights/change/enums';
import type { FlightChangeResults } from '@travel/flights/change/types';
import { travelErrorMessages } from '@travel/texts/errors';
import { useState } from 'react';
import { StaysAndRidesNote } from '../../../parts/StaysAndRidesNote';
import { OrderedSliceRow } from '../../flight-search/parts/FlightCard';
import { BookingCard } from '../../travel-checkout/parts/BookingCard';
import { getForeignFareReason, PriceCard, UnbookableFlight } from '../../travel-checkout/parts/booking-details';
import { PointsEntry } from '../../travel-checkout/parts/PointsEntry';
import { TravelCreditsProvider } from '../../travel-checkout/TravelCreditsProvider';
import type { TravelCredit } from '../../travel-checkout/types';
import { useBillingAddress } from '../../travel-checkout/use-billing-address';
import { getUnmetCard, useBookingRefusal, useTravelErrorText } from '../../travel-checkout/use-booking-refusal';
import { useTravelCard } from '../../travel-checkout/use-travel-card';
import { useTravelPayment } from '../../travel-checkout/use-travel-payment';
import { type ChangedFlight, FlightChanged, getChangeNotice, useOpenChangedFlight } from '../parts/FlightChanged';
import { getItineraryKey, useFlightChangeLookUp } from '../use-look-ups';

type ChangeOffer = FlightChangeResults['offers'][number];

const screen = TravelTrackingScreens.FLIGHT_CHANGE_CHECKOUT;
const bookingType = CheckoutBookingTypes.FLIGHT;

const REFUND_NOTES = {
  [FlightChangeRefundTo.ORIGINAL_FORM_OF_PAYMENT]: 'The difference goes back the way you paid.',
  [FlightChangeRefundTo.AIRLINE_CREDITS]: 'You’ll get the difference as a credit with the airline.',
};

const TIMES_CHANGED = 'The airline changed the times of your new flights. Please review them.';
const PRICE_CHANGED = 'The airline changed the price of this change. Please review the new total.';

/** Points and a card pay for a change. */
const NO_CREDITS: TravelCredit[] = [];

const needsFreshSearch = (error: unknown) =>
  error !== undefined && getCustomProperties(format(error))?.freshSearchRequired === 'true';

/** Whether any passenger has a seat on a flight that the change replaces. */
function hasSeatsToLose({ passengerOptions }: Pick<BookedFlight, 'passengerOptions'>, { slices }: ChangeOffer) {
  const keptIds = new Set(slices.flatMap(({ segments }) => segments.map(({ id }) => id)));
  return Object.values(passengerOptions ?? {}).some((bySegment) =>
    Object.entries(bySegment ?? {}).some(([segmentId, options]) => options?.seat && !keptIds.has(segmentId)),
  );
}

interface ContentProps {
  offer: ChangeOffer;
  bookingId: string;
  onCheckoutStart: () => void;
  onCheckoutEnd: () => void;
  /** Takes over after a changed flight while the success animation is on. */
  onChanged: (flight: ChangedFlight) => void;
  /** Leads back to a new search, which the failure asks for. */
  onTerminalBookingError?: (message: string) => void;
}

export function FlightChangeCheckoutContent({
  offer,
  bookingId,
  onCheckoutStart,
  onCheckoutEnd,
  onChanged,
  onTerminalBookingError,
}: ContentProps) {
  const dispatch = useAppDispatch();
  const showReceipt = useReceipt();
  const isAnimated = useFlag('appTravelAnimationEnabled');
  const openFlight = useOpenChangedFlight();
  const { currentData: booking } = useGetFlightBookingQuery(bookingId);
  const cardChoice = useTravelCard(bookingType, bookingId);
  const { card, cardProblem } = cardChoice;
  const { address, isAddressLoading } = useBillingAddress();
  const [collector, setCollector] = useState<VaultCollector>();
  const change = getCostNumber(offer.changeTotalAmount);
  const price = asDollars(Math.max(0, change));
  const payment = useTravelPayment({ bookingType, payable: price, credits: NO_CREDITS });
  const { points, due, totalText } = payment;
  const refusal = useBookingRefusal({
    bookingType,
    cardId: card?.id,
    unmet: getUnmetCard({ isNeeded: due > 0, cardProblem, collector }),
    title: 'We didn’t change your flight.',
    flow: 'flight-change-book',
    screen,
    trackingCode: TravelTrackingEvents.FLIGHT_CHANGE_BOOK_ERROR,
  });

  const { submit, isSubmitting } = useSubmission<FlightChangeOrder, Partial<BookedFlight> | undefined>({
    ...useFlightChangeLookUp(bookingId),
    resends: 2,
    describe: () => `Flight change for ${totalText}`,
    async recheck({ offerId }) {
      const request = flightBookingApi.endpoints.getFlightChangeOffer.initiate(offerId, {
        forceRefetch: true,
        subscribe: false,
      });
      const { offer: now } = await dispatch(request).unwrap();
      if (getItineraryKey(now) !== getItineraryKey(offer)) return TIMES_CHANGED;
      const isSame =
        getCostNumber(now.changeTotalAmount) === change &&
        now.changeTotalCurrency === offer.changeTotalCurrency &&
        now.refundTo === offer.refundTo;
      if (!isSame) return PRICE_CHANGED;
      return payment.recheck();
    },
    send(order, attempt) {
      attempt.pin({ slices: getItineraryKey(offer) });
      if (order.cvc && collector) {
        const { headers } = attempt;
        const request = {
          path: CHANGES_PATH,
          body: order,
          headers,
          stepUpContext: 'payment',
          schema: flightChangeSchema,
        };
        return submitThroughVault(collector, request);
      }
      const request = { order, headers: attempt.headers };
      return dispatch(flightBookingApi.endpoints.changeFlight.initiate(request, { track: false })).unwrap();
    },
  });

  function finish(booking?: Partial<BookedFlight>) {
    void trackEvent(ZelkEventType.SUCCESS, {
      code: TravelTrackingEvents.FLIGHT_CHANGE_BOOK_SUCCESS,
      metadata: { screen, offerId: offer.offerId },
    });
    const { tripId = '', status } = booking ?? {};
    const isPending = status !== undefined && isPendingBooking({ status });
    const flight = { bookingId, tripId, slices: offer.slices, isPending };
    const notice = getChangeNotice(flight);
    if (isAnimated) return showReceipt(notice, () => onChanged(flight));
    showToast({ title: notice, type: isPending ? 'regular' : 'positive', animationType: 'TOP' });
    showReceipt(undefined, () => {
      openFlight(flight);
      onCheckoutEnd();
    });
  }

  function fail(failure: ZelkErrorDetails) {
    const isTerminal = needsFreshSearch(failure) && onTerminalBookingError !== undefined;
    const message = refusal.report(failure, {
      metadata: { offerId: offer.offerId },
      shouldShowToast: !isTerminal,
    });
    if (isTerminal) onTerminalBookingError(message);
    onCheckoutEnd();
  }

  async function confirm() {
    if (!refusal.begin()) return;
    onCheckoutStart();
    const outcome = await submit({
      offerId: offer.offerId,
      amountInUSD: due,
      ...(points > 0 && { points }),
      ...(due > 0 && {
        cardId: String(card?.id),
        cvc: '{{cvv}}',
        address: {
          city: address.city,
          countryCode: 'US',
          addressLine1: address.addressLineOne,
          addressLine2: address.addressLineTwo,
          postalCode: address.zipCode,
          region: address.state,
        },
      }),
    });
    if (outcome.kind === 'accepted') return finish(outcome.answer);
    if (outcome.kind === 'refused') return fail(outcome.error);
    onCheckoutEnd();
  }

  const refundNote = ownValue(REFUND_NOTES, offer.refundTo);
  return (
    <Page
      title="Review your change"
      testID="flight-change-checkout"
      footer={
        <ConfirmButton
          content={price > 0 ? `Change for ${totalText}` : 'Confirm change'}
          error={refusal.error}
          isLoading={isSubmitting || isAddressLoading || payment.isSettling}
          offReason={payment.offReason}
          onPress={() => void confirm()}
        />
      }
    >
      <RowGroup title="Your new flights">
        {offer.slices.map((slice, index) => (
          <OrderedSliceRow key={slice.id ?? index} slice={slice} />
        ))}
      </RowGroup>
      {booking && hasSeatsToLose(booking, offer) && (
        <Secondary.Sm>The seats you chose may not carry over to your new flights.</Secondary.Sm>
      )}
      <StaysAndRidesNote tripId={booking?.tripId} />
      {price > 0 && (
        <>
          <RowGroup title="Points">
            <PointsEntry bookingType={bookingType} total={price} />
          </RowGroup>
          <BookingCard
            {...cardChoice.payWith}
            code={due > 0 && { ref: refusal.codeField, onReady: setCollector }}
            isDisabled={isSubmitting}
          />
        </>
      )}
      <PriceCard
        lines={[
          { label: 'New total', value: formatAmount(offer.newTotalAmount, offer.newTotalCurrency) },
          getCostNumber(offer.penaltyTotalAmount) > 0 && {
            label: 'Airline fee',
            value: formatAmount(offer.penaltyTotalAmount, offer.penaltyTotalCurrency),
          },
          points > 0 && { label: formatPoints(points), value: formatAmount(-payment.pointsValue) },
        ]}
        total={{
          label: change < 0 ? 'You get back' : 'Due now',
          value: formatAmount(change < 0 ? -change : due, offer.changeTotalCurrency),
        }}
      />
      {change < 0 && refundNote && <Secondary.Sm>{refundNote}</Secondary.Sm>}
    </Page>
  );
}

/** Pays for a changed flight. */
export default function FlightChangeCheckoutScreen({ route }: ScreenProps<'FlightChangeCheckout'>) {
  const query = useGetFlightChangeOfferQuery(route.params.offerId);
  const dispatch = useAppDispatch();
  const goBack = useNavigationGoBack();
  const getErrorText = useTravelErrorText(TravelApiPattern.FLIGHTS);
  const [isCheckingOut, setIsCheckingOut] = useState(false);
  const [changed, setChanged] = useState<ChangedFlight>();
  const [terminalMessage, setTerminalMessage] = useState<string>();
  const { currentData, error } = query;
  // The member may come back to this page after hours.
  const hasExpired = useClock(() => isBeforeCurrentTime(currentData?.offer.expiresAt)) && !isCheckingOut;
  const goneMessage =
    terminalMessage ??
    (needsFreshSearch(error) ? getErrorText(error) : undefined) ??
    (hasExpired ? travelErrorMessages.EXPIRED_SEARCH : undefined);
  if (changed) {
    return (
      <ThemeProvider colorOptions={{ context: 'travel' }}>
        <FlightChanged {...changed} />
      </ThemeProvider>
    );
  }
  function searchAgain() {
    dispatch(refreshFlightChanges());
    goBack();
  }
  if (!currentData || goneMessage) {
    return (
      <Page title="Review your change" testID="flight-change-checkout">
        {goneMessage ? (
          <EmptyState
            icon="clock-regular"
            title="This change is gone"
            text={goneMessage}
            action={{ label: 'Search again', onPress: searchAgain }}
          />
        ) : (
          <QueryView query={query} errorTitle="We couldn’t load this change" />
        )}
      </Page>
    );
  }
  const { changeTotalAmount, changeTotalCurrency } = currentData.offer;
  if (getCostNumber(changeTotalAmount) > 0 && !isInDollars(changeTotalCurrency)) {
    return (
      <Page title="Review your change" testID="flight-change-checkout">
        <UnbookableFlight reason={getForeignFareReason(changeTotalCurrency)} onSearchAgain={searchAgain} />
      </Page>
    );
  }
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <TravelCreditsProvider bookingType={bookingType} purchaseId={currentData.bookingId}>
        <Box flex={1} aria-busy={isCheckingOut}>
          <FlightChangeCheckoutContent
            {...currentData}
            onCheckoutStart={() => setIsCheckingOut(true)}
            onCheckoutEnd={() => setIsCheckingOut(false)}
            onChanged={setChanged}
            onTerminalBookingError={setTerminalMessage}
          />
        </Box>
      </TravelCreditsProvider>
    </ThemeProvider>
  );
}
