/*
 * Takes a quoted helicopter flight through to a submitted booking. The screen component reads the
 * link, loads the quote, finds the chosen fare class and mounts `Checkout` inside the credits
 * provider, or shows loading, gone or error states. In `Checkout`, values build on each other in
 * order: upgrades and credits give the price, the price gives the payment, and both feed the order
 * that `book` sends. Passenger entries and the car address live in the store's form, upgrades and
 * the connecting flight are kept per route, and acceptance of the terms is local state.
 */
import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { useKeptChoice } from '@core/features/store/form-drafts';
import { useAppDispatch } from '@core/features/store/hooks';
import { useOwnForm } from '@core/features/store/use-own-form';
import { useUser } from '@core/features/user/use-user';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { isRefusal } from '@core/services/errors/error-checks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { CheckboxRow } from '@kit/controls/selection/CheckboxRow';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { RowGroup } from '@kit/screen/rows';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { formatPoints } from '@travel/amounts';
import { isPendingBladeBooking } from '@travel/blade/bookings';
import { getBladeCheckoutValidationHint, hasUpgradePrice } from '@travel/blade/fares';
import { buildBladePassengersFromFormValues } from '@travel/blade/passengers';
import type {
  BladeBookingDetails,
  BladeFareClass,
  BladeFlightQuote,
  BladeLocation,
  BladeUpgradeQuantities,
} from '@travel/blade/types';
import { CheckoutBookingTypes, TravelCreditType } from '@travel/bookings/types';
import { TravelApiPattern } from '@travel/errors/codes';
import { useState } from 'react';
import { openBooking } from '../../travel-checkout/open-booking';
import { BookingCard } from '../../travel-checkout/parts/BookingCard';
import { BookingFooter } from '../../travel-checkout/parts/BookingFooter';
import { PointsEntry } from '../../travel-checkout/parts/PointsEntry';
import { UnfinishedBooking } from '../../travel-checkout/parts/UnfinishedBooking';
import { sumCredits } from '../../travel-checkout/rules';
import { TravelCreditsProvider } from '../../travel-checkout/TravelCreditsProvider';
import { useBookingRefusal, useTravelErrorText } from '../../travel-checkout/use-booking-refusal';
import { useTravelCard } from '../../travel-checkout/use-travel-card';
import { useTravelPayment } from '../../travel-checkout/use-travel-payment';
import { useGetTravelerProfilesQuery } from '../../travelers/requests';
import { useBladeCredits } from '../blade-credits';
import { BLADE_CHECKOUT_SCREEN, BladeEvents } from '../events';
import { buildBladeBookingRequest, getBladeOrderPrice } from '../order';
import { useBladeLocations } from '../parts/BladeSearchForm';
import { BladeCheckoutPaymentSummary, BladeFlightSummaryCard } from '../parts/checkout';
import { FlightSelector } from '../parts/FlightSelector';
import { usePassengerRows } from '../parts/PassengerSheet';
import { BladeUpgradesSection, needsAddress } from '../parts/upgrades';
import { applyPrefillToForms, getPassengerIds, useBladePassengerPrefill } from '../passenger-form';
import { useGetBladeFlightQuery } from '../requests';
import { getAirportCode, getCarAddressPrompt, getRoute, readPassengers } from '../search-params';
import { addressOpened, formBroughtBack, passengersEntered, selectBladeForm } from '../state';
import { useBladeBookingLookUp, useBookBlade, useChooseAnotherFlight } from '../use-book-blade';
import { useTravelPointsEarned } from '../use-travel-points-earned';

/**
 * Shared by the card, credits, payment and refusal hooks and by the kept-choice keys, so all of
 * them refer to the same kind of booking.
 */
const bookingType = CheckoutBookingTypes.BLADE;

/**
 * `card` is the whole result of `useTravelCard`, called in the parent because the credits provider
 * needs the card as well. `refusedText` can arrive alongside a quote that is still held, so the
 * form stays up while its footer says the flight is gone.
 */
interface Props {
  quote: BladeFlightQuote;
  fare: BladeFareClass;
  passengers: number;
  tripId?: string;
  card: ReturnType<typeof useTravelCard>;
  locations: readonly BladeLocation[];
  /** Why the flight can’t be booked any more. */
  refusedText?: string;
}

function Checkout({ quote, fare, passengers, tripId, card: cardChoice, locations, refusedText }: Props) {
  const { product: flight, luggagePolicy } = quote;
  // Upgrades without a price are dropped once, here, so they are neither shown, priced, counted as
  // needing a car nor sent with the order.
  const upgrades = quote.upgrades.filter(hasUpgradePrice);
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();
  const chooseAnother = useChooseAnotherFlight();
  const { card } = cardChoice;
  // A link can lead to another flight, for others, while this one is being booked.
  const { passengers: entries, ...car } = useOwnForm(selectBladeForm, (form) =>
    formBroughtBack({ flightId: flight.id, form }),
  );
  // The route, not the flight, keys the kept choices and guards the address, so they carry over
  // when the traveller moves to another flight on the same route.
  const route = getRoute(locations, flight);
  // An address entered for another route is treated as empty, since the car would be for a
  // different trip. If the form has no `addressRoute`, its address is used as it is. For example,
  // an address stored under route A is ignored when this flight's route is B.
  const isAddressElsewhere = car.addressRoute !== undefined && car.addressRoute !== route;
  const address = isAddressElsewhere ? '' : car.address;

  // Maps upgrade ids to quantities. It starts empty, so readers must treat a missing id as zero.
  const upgradeChoice = useKeptChoice<BladeUpgradeQuantities>(`${bookingType}:upgrades:${route}`, {});
  const { choice: quantities } = upgradeChoice;
  const connection = useKeptChoice(`${bookingType}:connection:${route}`, '');
  const [hasAccepted, setHasAccepted] = useState(false);

  // The seat price includes the fare class's increment, with a missing increment counting as 0: a
  // 195 seat with an increment of 50 gives 245.
  const { enabledCredits, creditTiles } = useBladeCredits({
    freeFlightIds: quote.freeFlightCreditIds,
    seatPrice: flight.pricePerSeat + (fare.priceIncrementPerSeat ?? 0),
  });
  // Works on the filtered upgrades and the enabled credits. The same `price` object goes to the
  // payment, the summary and the order, so what is shown and what is sent come from one
  // calculation.
  const price = getBladeOrderPrice({
    flight,
    fare,
    passengers,
    upgrades,
    quantities,
    credits: enabledCredits,
  });
  const { total } = price;
  // `total` is what the order costs and `due` is what is left to charge. The two must not be
  // swapped: `due` decides whether a card is needed, while `total` is sent as the list price.
  const payment = useTravelPayment({ bookingType, payable: total, credits: price.credits });
  const { afterCredits, points, due, totalText } = payment;
  // Counts Zelk Cash alone out of the credits in the price, because the points estimate below
  // takes it separately from the cash charged.
  const zelkCash = sumCredits(price.credits.filter(({ type }) => type === TravelCreditType.ZELK_CASH));
  const { additionalPointsEarned } = useTravelPointsEarned({
    useCase: 'BLADE',
    cashChargedDollars: due,
    zelkCashApplied: zelkCash,
    pointsValueApplied: payment.pointsValue,
  });

  const ids = getPassengerIds(passengers);
  // The empty-string fallback only satisfies the type when the list of ids has no first entry.
  const [firstId = ''] = ids;
  const profiles = useGetTravelerProfilesQuery();
  const prefill = useBladePassengerPrefill({
    isRodedizaCreditEnabled: price.credits.some(({ type }) => type === TravelCreditType.RODEDIZA_CREDIT),
    user: useUser(),
    travelerProfilesData: profiles.currentData,
    isTravelerProfilesLoading: profiles.isLoading,
    firstPassengerId: firstId,
  });
  // The passenger rows and the order both read these merged forms, so a prefilled field is booked
  // even if the traveller never touched it. The raw `entries` go to the refusal hook instead.
  const forms = applyPrefillToForms(entries, firstId, prefill);

  const showReceipt = useReceipt();
  // Used both for a booking just made and for one found by `lookUp`. The notice depends on whether
  // the booking is still pending, so seats awaiting confirmation aren't announced as booked.
  function showBooking(booking: BladeBookingDetails) {
    const { bladeOrderId } = booking;
    const notice = isPendingBladeBooking(booking)
      ? 'We’re waiting for your helicopter seats to be confirmed.'
      : 'Your helicopter flight is booked.';
    showReceipt(notice, () => openBooking('BladeConfirmation', { bladeOrderId }));
  }
  const lookUp = useBladeBookingLookUp();
  // True when at least one chosen upgrade needs an address. With quantities of {a: 0, b: 2}, where
  // only b needs one, this is true; with b at 0 it is false, and no address is asked for or sent.
  const hasCar = upgrades.some((upgrade) => needsAddress(upgrade) && (quantities[upgrade.upgradeId] ?? 0) > 0);
  // `unmet` gathers what still blocks booking: a card unless nothing is due, an address if a car
  // was chosen, and accepted terms. `details` lists the inputs the order depends on besides the
  // card.
  const refusal = useBookingRefusal({
    bookingType,
    cardId: card?.id,
    details: { passengers: entries, upgrades: quantities, connection: connection.choice, address },
    unmet: getBladeCheckoutValidationHint({
      paymentMethodSatisfied: due === 0 || card !== undefined,
      upgradePreferencesSatisfied: !hasCar || address !== '',
      termsSatisfied: hasAccepted,
      addressPrompt: getCarAddressPrompt(locations, flight),
    }),
    title: 'We didn’t book your flight.',
    flow: 'blade-book',
    screen: BLADE_CHECKOUT_SCREEN,
    trackingCode: BladeEvents.BOOK_ERROR,
  });
  const { submit, isSubmitting } = useBookBlade({ recheckPayment: payment.recheck });
  // Held back while a booking is being submitted. The quote is fetched again on focus, and a
  // refusal arriving then would otherwise replace the booking footer before the outcome is known.
  const goneMessage = isSubmitting ? undefined : refusedText;
  // Reports the first-class inputs of each passenger row back to the store, tagged with flight and
  // route. Rows are locked during submission so that the form can't drift from the order already
  // sent.
  const rows = usePassengerRows({
    ids,
    forms,
    lockedFields: prefill.disabledFieldsByPassenger,
    route,
    isDisabled: isSubmitting,
    onChange: (changed) => dispatch(passengersEntered({ flightId: flight.id, route, changed })),
  });

  // Runs the whole booking: checks, builds the order, submits it, then reports a refusal or shows
  // the receipt. The order is built from this render's values, so later edits can't alter it.
  async function book() {
    // Must come first: when `begin` returns false, nothing is built or sent.
    if (!refusal.begin()) return;
    // `address` is passed only with a car upgrade, so an address typed earlier and no longer
    // needed stays out of the order.
    const order = buildBladeBookingRequest({
      flight,
      fare,
      price,
      due,
      passengers: buildBladePassengersFromFormValues(ids, forms),
      upgrades,
      quantities,
      points,
      cardId: card?.id,
      connectingFlight: connection.choice,
      address: hasCar ? address : undefined,
      luggagePolicy: luggagePolicy.id,
      tripId,
    });
    const title = `${flight.originStationName} to ${flight.destinationStationName}`;
    const outcome = await submit({
      order,
      listPrice: total,
      departureDatetime: flight.departureDatetime,
      title,
      totalText,
    });
    // Only a refusal is reported to the traveller here, with the order's ids and amounts as
    // metadata and no passenger details.
    if (outcome.kind === 'refused') {
      const { publishedFareId, fareClassId, quantity, amountInUSD } = order;
      refusal.report(outcome.error, { metadata: { publishedFareId, fareClassId, quantity, amountInUSD } });
    }
    // Going on needs both an accepted outcome and a booking in the answer. Any other outcome ends
    // here without a receipt or a success event.
    if (outcome.kind !== 'accepted' || !outcome.answer) return;
    // Not awaited, so the receipt doesn't wait for tracking.
    void trackEvent(ZelkEventType.SUCCESS, {
      code: BladeEvents.BOOK_SUCCESS,
      metadata: { screen: BLADE_CHECKOUT_SCREEN, publishedFareId: flight.id },
    });
    showBooking(outcome.answer);
  }

  // While a passenger still lacks details, the footer offers that passenger's form and the terms
  // checkbox is hidden. The label counts from 1: if the second id is missing, `indexOf` gives 1
  // and the button says passenger 2.
  const { missingId } = rows;
  return (
    <Page
      title="Review and book"
      testID="blade-checkout"
      footerNote={
        !goneMessage &&
        !missingId && (
          <CheckboxRow
            accessibilityLabel="I accept the fare rules and BLADE’s terms"
            isSelected={hasAccepted}
            isDisabled={isSubmitting}
            onPress={() => setHasAccepted(!hasAccepted)}
          >
            <Secondary.Sm>I accept the fare rules and BLADE’s terms</Secondary.Sm>
          </CheckboxRow>
        )
      }
      footer={
        <BookingFooter
          goneMessage={goneMessage}
          chooseAnother={{ content: 'Choose another flight', onPress: chooseAnother }}
          nextStep={
            missingId
              ? {
                  content: `Add details for passenger ${ids.indexOf(missingId) + 1}`,
                  onPress: () => rows.open(missingId),
                }
              : undefined
          }
          content={`Book for ${totalText}`}
          error={refusal.error}
          isLoading={isSubmitting || payment.isSettling}
          offReason={payment.offReason}
          onPress={() => void book()}
        />
      }
    >
      <UnfinishedBooking submission={lookUp} noun="flight" showReceipt={showBooking} />
      <BladeFlightSummaryCard flight={flight} fareName={fare.name} passengers={passengers} />
      {rows.rows}
      <BladeUpgradesSection
        upgrades={upgrades}
        quantities={quantities}
        address={address}
        isDisabled={isSubmitting}
        onChange={upgradeChoice.choose}
        onOpenAddress={() => {
          // The store is told which flight and route the address is for before the address screen
          // opens. The route recorded with an address is what the check near the top of `Checkout`
          // compares.
          dispatch(addressOpened({ flightId: flight.id, route }));
          navigateTo('BladePickupAddress', { publishedFareId: flight.id });
        }}
      />
      <RowGroup title="Connecting flight">
        <FlightSelector
          airportCode={getAirportCode(locations, flight)}
          flightNumber={connection.choice}
          setFlightNumber={connection.choose}
          descriptionLabel="Optional, so we know if it’s late"
          isDisabled={isSubmitting}
        />
      </RowGroup>
      <RowGroup title="Points and credits">
        {creditTiles}
        <PointsEntry bookingType={bookingType} total={afterCredits} />
      </RowGroup>
      <BookingCard {...cardChoice.payWith} isDisabled={isSubmitting} />
      <BladeCheckoutPaymentSummary price={price} payment={payment} passengers={passengers} />
      {additionalPointsEarned > 0 && (
        <Secondary.Sm>
          You’ll earn about {formatPoints(additionalPointsEarned)} on top of your card’s points.
        </Secondary.Sm>
      )}
      <Secondary.Sm>{luggagePolicy.text}</Secondary.Sm>
    </Page>
  );
}

/** Books a seat on a helicopter. */
export default function BladeCheckoutScreen({ route }: ScreenProps<'BladeCheckout'>) {
  // A link may come without any parameters. The empty default for `publishedFareId` skips the
  // quote query and leads to the "gone" state below.
  const { publishedFareId = '', fareClassId, tripId, passengers: count } = route.params ?? {};
  const passengers = readPassengers(count);
  const chooseAnother = useChooseAnotherFlight();
  const getErrorText = useTravelErrorText(TravelApiPattern.BLADE);
  const card = useTravelCard(bookingType);
  // Until locations arrive the list is empty, and `getRoute` would work from that empty list.
  // `isWaiting` therefore holds the form back while it is true; afterwards the form opens with
  // whatever list there is.
  const { currentData: locations = [], isFetching: areLocationsLoading } = useBladeLocations();
  const isWaiting = useBriefWait(areLocationsLoading);
  const query = useGetBladeFlightQuery(
    { publishedFareId, passengers },
    { skip: publishedFareId === '', refetchOnFocus: true },
  );
  const { currentData: quote, error, isFetching, refetch } = query;
  // Undefined when the quote no longer offers the linked fare class, which counts as gone even
  // though the flight itself loaded.
  const fare = quote?.fareClasses.find(({ id }) => id === fareClassId);
  // Separates a refusal, which ends this flight, from other failures, which get a retry.
  const refusedText = isRefusal(error) ? getErrorText(error) : undefined;
  // A refusal doesn't close this branch while a quote is still held, so the traveller keeps the
  // form and sees the reason in its footer. The provider's booking amount covers seats only,
  // without upgrades: two passengers at 195 plus an increment of 50 give 490.
  if (quote && fare && !isWaiting) {
    return (
      <ThemeProvider colorOptions={{ context: 'travel' }}>
        <TravelCreditsProvider
          bookingType={bookingType}
          purchaseId={getRoute(locations, quote.product)}
          bookingAmount={(quote.product.pricePerSeat + (fare.priceIncrementPerSeat ?? 0)) * passengers}
          passengers={passengers}
          cardId={card.card && String(card.card.id)}
          skip={card.isLoading}
          initialCreditId={quote.freeFlightCreditIds[0]}
        >
          <Checkout {...{ quote, fare, passengers, tripId, card, locations, refusedText }} />
        </TravelCreditsProvider>
      </ThemeProvider>
    );
  }
  // Three ways to be gone: the fare class isn't in the quote, the link names no flight, or the
  // quote was refused. Gone takes precedence over the error state, so a refusal offers another
  // flight rather than a retry. With neither gone nor error, the loading rows show, including
  // while locations are awaited.
  const isGone = (quote !== undefined && !fare) || publishedFareId === '' || refusedText !== undefined;
  return (
    <Page title="Review and book" testID="blade-checkout">
      {!isGone && !error && <LoadingRows count={4} />}
      {isGone && (
        <EmptyState
          icon="helicopter-regular"
          title="This flight is gone"
          text={refusedText ?? 'Please choose another flight.'}
          action={{ label: 'Choose another flight', onPress: chooseAnother }}
        />
      )}
      {error && !isGone && (
        <ErrorState title="We couldn’t load this flight" onRetry={refetch} isRetrying={isFetching} error={error} />
      )}
    </Page>
  );
}
