import { BalanceNotLoaded } from '@app/shared/wallet/BalanceNotLoaded';
import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { useKeptChoice } from '@core/features/store/form-drafts';
import { useAppDispatch } from '@core/features/store/hooks';
import { asDollars } from '@core/services/format/money';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { isBeforeCurrentTime } from '@core/services/time/current-time';
import { useClock } from '@core/services/time/use-time';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { ErrorText } from '@kit/screen/ErrorText';
import { LoadingRowGroup, LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import type { VaultCollector } from '@platform/card-vault/types';
import { formatAmount, formatPoints, isInDollars } from '@travel/amounts';
import { CheckoutBookingTypes } from '@travel/bookings/types';
import { TravelApiPattern } from '@travel/errors/codes';
import { formatFlightBookingParams } from '@travel/flights/checkout/booking-request';
import {
  convertPassengersType,
  createEmptyPassengersInfo,
  getPassengersForCheckout,
  type PassengerInfo,
} from '@travel/flights/checkout/passengers';
import { getFlightCheckoutBaseText } from '@travel/flights/checkout/price-labels';
import type { FlightOrder } from '@travel/flights/checkout/requests';
import { useFlightBookingLookUp } from '@travel/flights/checkout/use-flight-booking-look-up';
import { getIncludedServicesForCheckout } from '@travel/flights/included-services';
import type { FlightBookingResponse, FlightOffer, OfferPassenger } from '@travel/flights/types';
import { travelErrorMessages } from '@travel/texts/errors';
import { getFullName } from '@travel/travelers/names';
import { getPassengerUIMap } from '@travel/travelers/passenger-texts';
import { getBookingLabelText } from '@travel/trips/bookings';
import { useRef, useState } from 'react';
import {
  AirlineCreditCard,
  DirectBookingBlock,
  FlightDetailsSheet,
} from '../../flight-booking/parts/itinerary-details';
import { getItineraryKey } from '../../flight-booking/use-look-ups';
import { useAirlineCredits } from '../../flight-search/airline-credits';
import { OrderedSliceRow } from '../../flight-search/parts/FlightCard';
import { refreshFlightOffers, useGetFlightOfferQuery } from '../../flight-search/requests';
import { openBooking } from '../../travel-checkout/open-booking';
import { BookingCard } from '../../travel-checkout/parts/BookingCard';
import { BookingFooter } from '../../travel-checkout/parts/BookingFooter';
import { getForeignFareReason, PriceCard, UnbookableFlight } from '../../travel-checkout/parts/booking-details';
import { PointsEntry } from '../../travel-checkout/parts/PointsEntry';
import { useCreditTiles } from '../../travel-checkout/parts/tiles';
import { UnfinishedBooking } from '../../travel-checkout/parts/UnfinishedBooking';
import { calculateAdjustedCreditAmounts, formatCreditsForBooking, getCreditLines } from '../../travel-checkout/rules';
import { TravelCreditsProvider, useTravelCreditsContext } from '../../travel-checkout/TravelCreditsProvider';
import { useBillingAddress } from '../../travel-checkout/use-billing-address';
import { getUnmetCard, useBookingRefusal, useTravelErrorText } from '../../travel-checkout/use-booking-refusal';
import { useEstimatedPointsEarned } from '../../travel-checkout/use-estimated-points-earned';
import { useTravelCard } from '../../travel-checkout/use-travel-card';
import { useTravelPayment } from '../../travel-checkout/use-travel-payment';
import { isPassengerComplete } from '../../travelers/form-rules';
import { usePassengerEntries } from '../../travelers/use-passenger-entries';
import { FlightAncillaries } from '../ancillaries/FlightAncillaries';
import { CheckoutHeader } from '../parts/header';
import { CheckoutAirlineCreditTile } from '../parts/tiles';
import { getAirlineCreditTexts, getOrderPrice, getServiceMap, getTripKey, isOfferGone } from '../rules';
import { useBookFlight } from '../use-book-flight';
import { useExtras } from '../use-extras';
import { useHasServices } from '../use-has-services';

const bookingType = CheckoutBookingTypes.FLIGHT;

const toDollars = (cents: number) => asDollars(cents / 100);

function ItinerarySection({ offer, children }: { offer: FlightOffer; children?: React.ReactNode }) {
  const sheet = useRef<SheetHandle>(null);
  return (
    <>
      <RowGroup title="Your flight">
        {offer.slices.map((slice, index) => (
          <OrderedSliceRow key={slice.id ?? index} slice={slice} />
        ))}
        <LinkRow title="Flight details and fare rules" onPress={() => sheet.current?.open()} />
      </RowGroup>
      <FlightDetailsSheet
        ref={sheet}
        slices={offer.slices}
        passengers={offer.passengers}
        includedServices={offer.slices.map((_, index) => getIncludedServicesForCheckout(offer, index === 0))}
      >
        {children}
      </FlightDetailsSheet>
    </>
  );
}

/** Leads back to the results, and loads them anew: the offer may still be among them. */
function useSearchAgain() {
  const dispatch = useAppDispatch();
  const goBack = useNavigationGoBack();
  return () => {
    dispatch(refreshFlightOffers());
    goBack();
  };
}

interface CheckoutProps {
  offer: FlightOffer;
  tripId?: string;
  card: ReturnType<typeof useTravelCard>;
}

function Checkout({ offer, tripId, card: cardChoice }: CheckoutProps) {
  const { navigateTo } = useZelkNavigation();
  const searchAgain = useSearchAgain();
  const { card, cardProblem } = cardChoice;
  const credits = useTravelCreditsContext();
  const { address, isAddressLoading } = useBillingAddress();

  const entries = usePassengerEntries(offer);
  const labels = getPassengerUIMap(offer.passengers);
  const empty = createEmptyPassengersInfo(offer.passengers);
  const isComplete = ({ id }: OfferPassenger) =>
    empty[id] !== undefined && isPassengerComplete(entries[id], empty[id], offer);
  const missing = offer.passengers.find((passenger) => !isComplete(passenger));
  const passengers = getPassengersForCheckout(
    offer.passengers.map(({ id }) => ({ ...entries[id], ...empty[id] }) as PassengerInfo),
    offer.passengerIdentityDocumentsRequired === true,
  );

  const hasServices = useHasServices({ offer });
  const extras = useExtras(offer);
  const { seatMaps, areSeatsLoading, services, extrasCents, hasSeats, isPricing, retrySeats } = extras;
  const areSeatsAwaited = useBriefWait(areSeatsLoading);

  function getExtrasNotice() {
    if (extras.hasUnloaded) return 'We couldn’t load the seats you chose, so they aren’t part of this booking yet.';
    if (retrySeats) return 'We couldn’t load the seats for this trip.';
    return extras.hasMissing && 'Some seats or bags you chose aren’t part of this booking.';
  }
  const extrasNotice = getExtrasNotice();

  const { availableCredits, isLoading: areAirlineCreditsLoading, retry: retryAirlineCredits } = useAirlineCredits();
  const airlineCredits = availableCredits.filter(
    ({ creditId, currency }) => offer.availableAirlineCreditIds?.includes(creditId) && isInDollars(currency),
  );
  const { choice: airlineCreditIds, choose: chooseAirlineCredits } = useKeptChoice<string[]>(
    `${bookingType}:airline-credits:${getTripKey(offer)}`,
    [],
  );
  const chosenAirlineCredits = airlineCredits.filter(({ creditId }) => airlineCreditIds.includes(creditId));
  // Until they are here, the card would pay what they are to pay.
  const hasAirlineCredit = airlineCreditIds.some((id) => offer.availableAirlineCreditIds?.includes(id));
  const isWaitingForCredits = hasAirlineCredit && areAirlineCreditsLoading;
  const creditsOffReason =
    hasAirlineCredit && retryAirlineCredits
      ? 'We couldn’t check your airline credit. Try again above, or turn it off.'
      : undefined;

  const price = getOrderPrice(offer.totalAmount, extrasCents, chosenAirlineCredits);
  const payable = toDollars(price.payableCents);
  const appliedCredits = calculateAdjustedCreditAmounts(payable, credits.enabledCredits);
  const payment = useTravelPayment({ bookingType, payable, credits: appliedCredits });
  const { afterCredits, points, due, totalText } = payment;
  const creditTiles = useCreditTiles({ bookingType, total: payable });
  const { additionalPointsEarned } = useEstimatedPointsEarned({
    useCase: 'FLIGHTS',
    dollarAmount: due,
    skip: due === 0,
  });

  const [collector, setCollector] = useState<VaultCollector>();
  const [goneMessage, setGoneMessage] = useState<string>();
  // The member may come back to this page after hours, and should not add travelers and seats in vain.
  const hasExpired = useClock(() => isBeforeCurrentTime(offer.expiresAt));
  const showReceipt = useReceipt();
  const refusal = useBookingRefusal({
    bookingType,
    cardId: card?.id,
    details: { passengers, services, airlineCreditIds },
    unmet: getUnmetCard({ isNeeded: due > 0, cardProblem, collector }),
    title: 'We didn’t book your flight.',
    flow: 'flight-book',
    screen: 'flight-checkout',
  });
  const lookUp = useFlightBookingLookUp();
  const { submit, isSubmitting } = useBookFlight({
    collector,
    onOfferGone: setGoneMessage,
    recheckPayment: payment.recheck,
  });

  const title = `${offer.slices[0].origin.iataCode} to ${offer.slices[0].destination.iataCode}`;
  function showBooking({ id: bookingId, status }: FlightBookingResponse) {
    const notice = `${getBookingLabelText(status, 'flight').label}: ${title}`;
    showReceipt(notice, () => openBooking('FlightConfirmation', { bookingId }));
  }

  async function book() {
    if (!refusal.begin()) return;
    const { zelkCashAmount, creditsUsed } = formatCreditsForBooking(
      credits.credits,
      credits.enabledCreditsMap,
      payable,
    );
    const params = formatFlightBookingParams({
      offerId: offer.id,
      bookingParams: { ...address, amountInUSD: due, currency: 'USD', points },
      passengers,
      cardId: card?.id,
      services,
      pointsFullyCoverPurchase: due === 0,
      tripId,
      airlineCreditIds: chosenAirlineCredits.map(({ creditId }) => creditId),
    });
    const order: FlightOrder = {
      ...params,
      ...(creditsUsed.length > 0 && { creditsUsed }),
      // Zelk Cash is spent with the Zelk Card, even when nothing is left to charge.
      ...(zelkCashAmount > 0 && card && { zelkCashAmount, cardId: String(card.id) }),
    };
    const outcome = await submit({
      order,
      fare: offer.totalAmount,
      itinerary: getItineraryKey(offer),
      extrasCents,
      hasSeats,
      title,
      totalText,
    });
    if (outcome.kind === 'accepted' && outcome.answer) showBooking(outcome.answer);
    if (outcome.kind !== 'refused') return;
    const text = refusal.report(outcome.error, {
      serviceMap: getServiceMap(offer, services),
      metadata: { offerId: offer.id },
    });
    if (isOfferGone(outcome.error)) setGoneMessage(text);
  }
  const whyGone = goneMessage ?? (hasExpired && !isSubmitting ? travelErrorMessages.EXPIRED_SEARCH : undefined);

  return (
    <Page
      title="Review and book"
      testID="flight-checkout"
      footer={
        <BookingFooter
          goneMessage={whyGone}
          chooseAnother={{ content: 'Search again', onPress: searchAgain }}
          nextStep={
            missing && {
              content: `Add details for ${labels[missing.id]?.passengerTypeNumLabel}`,
              onPress: () => navigateTo('PassengerForm', { offerId: offer.id, passengerId: missing.id }),
            }
          }
          content={`Book for ${totalText}`}
          error={refusal.error}
          isLoading={
            isSubmitting ||
            isPricing ||
            areSeatsAwaited ||
            isWaitingForCredits ||
            isAddressLoading ||
            payment.isSettling
          }
          offReason={payment.offReason ?? creditsOffReason}
          onPress={() => void book()}
        />
      }
    >
      <CheckoutHeader offer={offer} />
      <UnfinishedBooking submission={lookUp} noun="flight" showReceipt={showBooking} />
      <ItinerarySection offer={offer}>
        {airlineCredits.map((credit) => (
          <AirlineCreditCard key={credit.creditId} creditTileData={getAirlineCreditTexts(credit)} />
        ))}
        {offer.isNDC && <DirectBookingBlock airlineName={offer.owner.name} />}
      </ItinerarySection>

      <RowGroup title="Travelers">
        {offer.passengers.map((passenger) => {
          const entry = entries[passenger.id];
          const name = entry?.firstName && getFullName(entry);
          const label = labels[passenger.id]?.passengerTypeNumLabel;
          return (
            <LinkRow
              key={passenger.id}
              icon="user-regular"
              title={name || 'Add details'}
              note={name && !isComplete(passenger) ? `${label} • Check details for this flight` : label}
              mask={Boolean(name)}
              isDisabled={isSubmitting}
              onPress={() => navigateTo('PassengerForm', { offerId: offer.id, passengerId: passenger.id })}
            />
          );
        })}
      </RowGroup>

      {(hasServices || areSeatsLoading) && (
        <FlightAncillaries
          offer={offer}
          seatMaps={seatMaps}
          areSeatsLoading={areSeatsLoading}
          passengers={convertPassengersType(passengers)}
          services={services}
          onPayloadReady={(payload) => extras.choose(payload.services)}
        />
      )}

      {/* For a flight without seats or bags, what stands above goes away. */}
      {areSeatsAwaited ? (
        <LoadingRowGroup count={3} />
      ) : (
        <>
          {/* An offer that is gone has no seats, however often they are asked for. */}
          {extrasNotice && !whyGone && (
            <>
              <ErrorText>{extrasNotice}</ErrorText>
              {retrySeats && <RetryButton size="small" color="secondary" onRetry={retrySeats} />}
            </>
          )}

          <RowGroup title="Points and credits">
            {creditTiles}
            {retryAirlineCredits && Boolean(offer.availableAirlineCreditIds?.length) && (
              <BalanceNotLoaded
                balance="credits"
                title="Airline credit"
                onRetry={retryAirlineCredits}
                onTurnOff={hasAirlineCredit ? () => chooseAirlineCredits([]) : undefined}
              />
            )}
            {airlineCredits.map((credit) => {
              const isSelected = airlineCreditIds.includes(credit.creditId);
              return (
                <CheckoutAirlineCreditTile
                  key={credit.creditId}
                  {...getAirlineCreditTexts(credit)}
                  isSelected={isSelected}
                  isDisabled={isSubmitting}
                  onToggle={() =>
                    chooseAirlineCredits(
                      isSelected
                        ? airlineCreditIds.filter((id) => id !== credit.creditId)
                        : [...airlineCreditIds, credit.creditId],
                    )
                  }
                />
              );
            })}
            <PointsEntry bookingType={bookingType} total={afterCredits} />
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
          {
            label: getFlightCheckoutBaseText({ passengers: offer.passengers, isRoundTrip: offer.slices.length > 1 }),
            value: formatAmount(offer.baseAmount),
          },
          { label: 'Taxes and fees', value: formatAmount(offer.taxAmount) },
          extrasCents > 0 && { label: 'Seats and bags', value: formatAmount(toDollars(extrasCents)) },
          price.airlineCreditCents > 0 && {
            label: 'Airline credit',
            value: formatAmount(-toDollars(price.airlineCreditCents)),
          },
          ...getCreditLines(appliedCredits),
          points > 0 && { label: formatPoints(points), value: formatAmount(-payment.pointsValue) },
        ]}
        total={{ label: 'Due now', value: formatAmount(due) }}
      />
      {additionalPointsEarned > 0 && (
        <Secondary.Sm>
          You’ll earn about {formatPoints(additionalPointsEarned)} on top of your card’s points.
        </Secondary.Sm>
      )}
    </Page>
  );
}

function getUnbookableReason({ totalCurrency, passengers }: FlightOffer): string | undefined {
  if (!isInDollars(totalCurrency)) return getForeignFareReason(totalCurrency);
  const forms = createEmptyPassengersInfo(passengers);
  const isUnknownKind = ({ id }: OfferPassenger) => forms[id] === undefined;
  return passengers.some(isUnknownKind) ? 'We can’t take the details of every traveler on it yet.' : undefined;
}

/** Books a flight that was chosen in the search. */
export default function FlightCheckoutScreen({ route }: ScreenProps<'FlightCheckout'>) {
  const { initialCheckoutOfferId, tripId } = route.params;
  const searchAgain = useSearchAgain();
  const card = useTravelCard(bookingType);
  const { currentData: offer, error, isFetching, refetch } = useGetFlightOfferQuery(initialCheckoutOfferId);
  const getErrorText = useTravelErrorText(TravelApiPattern.FLIGHTS);
  const unbookableReason = offer && getUnbookableReason(offer);
  if (unbookableReason) {
    return (
      <Page title="Review and book" testID="flight-checkout">
        <UnbookableFlight reason={unbookableReason} onSearchAgain={searchAgain} />
      </Page>
    );
  }
  if (offer) {
    return (
      <ThemeProvider colorOptions={{ context: 'travel' }}>
        <TravelCreditsProvider
          bookingType={bookingType}
          purchaseId={getTripKey(offer)}
          cardId={card.card && String(card.card.id)}
          skip={card.isLoading}
        >
          <Checkout offer={offer} tripId={tripId} card={card} />
        </TravelCreditsProvider>
      </ThemeProvider>
    );
  }
  const isGone = error !== undefined && isOfferGone(error);
  return (
    <Page title="Review and book" testID="flight-checkout">
      {!error && <LoadingRows count={4} />}
      {error && isGone && (
        <EmptyState
          icon="clock-regular"
          title="This fare is gone"
          text={getErrorText(error)}
          action={{ label: 'Search again', onPress: searchAgain }}
        />
      )}
      {error && !isGone && (
        <ErrorState title="We couldn’t load this flight" onRetry={refetch} error={error} isRetrying={isFetching} />
      )}
    </Page>
  );
}
