import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { memberKey } from '@core/features/auth/member-keys';
import { useKeptChoice } from '@core/features/store/form-drafts';
import { useContactDetails } from '@core/features/user/use-contact-details';
import { useUser } from '@core/features/user/use-user';
import { trackEvent, trackScreen, ZelkEventType } from '@core/services/analytics/product-analytics';
import { isRefusal } from '@core/services/errors/error-checks';
import { getCustomProperties } from '@core/services/errors/readers';
import { format } from '@core/services/errors/zelk-error';
import { asDollars } from '@core/services/format/money';
import { splitPhoneNumber } from '@core/services/format/phone';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { DAY_AND_TIME } from '@core/services/time/date-pattern';
import { useClock } from '@core/services/time/use-time';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { RowGroup } from '@kit/screen/rows';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { formatAmount, formatPoints } from '@travel/amounts';
import { getCancellationFeeCopy, getRideBookingState } from '@travel/blacklane/booking';
import {
  getBlacklaneCheckoutSearchParams,
  getDropoff,
  getDuration,
  getPickup,
  isHourlyBooking,
} from '@travel/blacklane/checkout-params';
import { findVehicle } from '@travel/blacklane/ledger';
import type {
  BlacklaneCancellationPolicy,
  BlacklaneCheckoutData,
  BlacklaneCheckoutParams,
  BlacklaneCheckoutPassenger,
  BlacklaneCheckoutState,
} from '@travel/blacklane/types';
import { CheckoutBookingTypes } from '@travel/bookings/types';
import { formatPlaceTime } from '@travel/dates';
import { TravelApiPattern } from '@travel/errors/codes';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import { TravelSearchTab } from '@travel/search/enums';
import { blacklaneStrings } from '@travel/texts/ground-transport';
import { useEffect, useEffectEvent, useState } from 'react';
import { openBooking } from '../../travel-checkout/open-booking';
import { BookingCard } from '../../travel-checkout/parts/BookingCard';
import { GoneFooter } from '../../travel-checkout/parts/BookingFooter';
import { PriceCard } from '../../travel-checkout/parts/booking-details';
import { PointsEntry } from '../../travel-checkout/parts/PointsEntry';
import { useCreditTiles } from '../../travel-checkout/parts/tiles';
import { UnfinishedBooking } from '../../travel-checkout/parts/UnfinishedBooking';
import { calculateAdjustedCreditAmounts } from '../../travel-checkout/rules';
import { TravelCreditsProvider, useTravelCreditsContext } from '../../travel-checkout/TravelCreditsProvider';
import { useBookingRefusal, useTravelErrorText } from '../../travel-checkout/use-booking-refusal';
import { useTravelCard } from '../../travel-checkout/use-travel-card';
import { useTravelPayment } from '../../travel-checkout/use-travel-payment';
import {
  buildBookingRequest,
  buildPayment,
  getCheckoutValidationHint,
  getRideHint,
  isCarGone,
} from '../booking-request';
import { type CheckoutActions, makeEmptyPassenger, useCheckoutState } from '../checkout-state';
import { ChauffeurEvents } from '../events';
import { BlacklaneCheckoutTerms, CheckoutFooter, FlightInformation } from '../parts/checkout-sections';
import { PassengerSection } from '../parts/PassengerSection';
import { RideRoute } from '../parts/route';
import { VehicleClassSelector } from '../parts/VehicleClassSelector';
import { type ChauffeurSearch, useSearchChauffeursQuery } from '../requests';
import { useBookChauffeur, useChauffeurLookUp } from '../use-book-chauffeur';
import { useCheckoutLedger } from '../use-checkout-ledger';
import { useFlightLookup } from '../use-flight-lookup';

const bookingType = CheckoutBookingTypes.BLACKLANE;
const screen = TravelTrackingScreens.BLACKLANE_CHECKOUT;
const TITLE = 'Review and book';
const CHANGE_SEARCH = 'Change your search';
const RIDE_KEY = 'travel.chauffeurRide';

const UnfinishedRide = () => (
  <UnfinishedBooking
    submission={useChauffeurLookUp()}
    noun="ride"
    showReceipt={({ bookingId }) => openBooking('BlacklaneConfirmation', { bookingId })}
  />
);

/** After a reload or a new sign-in, Back would lead elsewhere. */
function useChangeSearch() {
  const { navigateTo } = useZelkNavigation();
  return () => navigateTo('TravelHome', { tab: TravelSearchTab.CarService });
}

type RideDraft = Partial<Pick<BlacklaneCheckoutState, 'passengers' | 'selectedVehicleId'>>;
type FlightDraft = Partial<Pick<BlacklaneCheckoutState, 'flight'>>;

/** A flight that leaves from an airport isn't one to meet there. */
const getFlightKey = (end: Partial<ChauffeurSearch>) => `${bookingType}:flight:${JSON.stringify(end)}`;

/** What was chosen stays when the member goes back to change the time or a place, and the flight while its airport does. */
function useRideDraft({ pickup, dropoff }: ChauffeurSearch) {
  const ride = useKeptChoice<RideDraft>(`${bookingType}:ride`, {});
  const pickupFlight = useKeptChoice<FlightDraft>(getFlightKey({ pickup }), {});
  const dropoffFlight = useKeptChoice<FlightDraft>(getFlightKey({ dropoff }), {});
  return {
    draft: { ...ride.choice, ...dropoffFlight.choice, ...pickupFlight.choice },
    keep: (choice: RideDraft) => ride.choose({ ...ride.choice, ...choice }),
    keepFlight: (flight: string | null, isAtPickup: boolean) =>
      (isAtPickup ? pickupFlight : dropoffFlight).choose({ flight }),
  };
}

interface CheckoutProps {
  data: BlacklaneCheckoutData;
  search: ChauffeurSearch;
  state: BlacklaneCheckoutState;
  actions: CheckoutActions;
  card: ReturnType<typeof useTravelCard>;
}

function Checkout({ data, search, state, actions, card: cardChoice }: CheckoutProps) {
  const changeSearch = useChangeSearch();
  const credits = useTravelCreditsContext();
  const { trip, vehicleOptions, vatLookup, cancellationPolicy } = data;
  const { card } = cardChoice;
  // The service knows which places are airports.
  const params = getBlacklaneCheckoutSearchParams(trip);
  const airportCode = trip.pickup.airportIata || trip.dropoff?.airportIata;

  const vehicle = findVehicle(vehicleOptions, state.selectedVehicleId);
  const hasPrice = !isCarGone({ state, data });
  const price = asDollars((vehicle?.priceCents ?? 0) / 100);
  const payment = useTravelPayment({
    bookingType,
    payable: price,
    credits: calculateAdjustedCreditAmounts(price, credits.enabledCredits),
  });
  const { ledger, estimatedPoints } = useCheckoutLedger({ data, state, vatLookup, payment });
  const creditTiles = useCreditTiles({ bookingType, total: price });
  const { flight } = useFlightLookup({ ...params, flightNumber: state.flight });

  const showReceipt = useReceipt();
  const refusal = useBookingRefusal({
    bookingType,
    cardId: card?.id,
    details: { passengers: state.passengers, flight: state.flight, vehicleId: state.selectedVehicleId },
    title: 'We didn’t book your ride.',
    flow: 'booking',
    screen,
    trackingCode: ChauffeurEvents.BOOK_ERROR,
    hasNoToast: true,
  });
  const rideDraft = useRideDraft(search);
  const [passenger] = state.passengers;
  const { submit, isSubmitting } = useBookChauffeur({ search, recheckPayment: payment.recheck });
  const cardProblem = ledger.total > 0 ? cardChoice.cardProblem : undefined;
  // A pickup comes too close while the checkout is open.
  const rideHint = useClock(() => getRideHint(params));
  const hint = useClock(() => getCheckoutValidationHint({ state, data, params, cardProblem }));

  const trackOpening = useEffectEvent(() => {
    const metadata = { serviceType: trip.serviceType, vehicleCount: vehicleOptions.length };
    void trackScreen('Blacklane Checkout', metadata);
    void trackEvent(ZelkEventType.OBJECT_VIEW, {
      code: TravelTrackingEvents.BLACKLANE_BOOKING_PAGE_OPENED,
      objectType: 'MODAL',
      metadata: { screen, ...metadata },
    });
  });
  useEffect(() => trackOpening(), []);

  async function book() {
    if (!vehicle) return;
    refusal.begin();
    // If it turns out to be taken, no other one takes its place.
    actions.selectVehicle(vehicle.id);
    const order = { ...buildBookingRequest(state, data, params), payment: buildPayment(ledger, card) };
    const totalText = formatAmount(ledger.total, ledger.currency);
    const outcome = await submit({ order, priceCents: vehicle.priceCents, cancellationPolicy, totalText });
    if (outcome.kind === 'accepted' && outcome.answer) {
      const { bookingId } = outcome.answer;
      const isBooked = getRideBookingState(outcome.answer) === 'booked';
      showReceipt(isBooked ? blacklaneStrings.BOOKING_CONFIRMED : blacklaneStrings.BOOKING_PENDING, () =>
        openBooking('BlacklaneConfirmation', { bookingId }),
      );
    }
    if (outcome.kind === 'refused') refusal.report(outcome.error);
  }

  return (
    <Page
      title={TITLE}
      testID="chauffeur-checkout"
      footer={
        rideHint && !isSubmitting ? (
          <GoneFooter message={rideHint} chooseAnother={{ content: CHANGE_SEARCH, onPress: changeSearch }} />
        ) : (
          <CheckoutFooter
            ledger={hasPrice ? ledger : undefined}
            estimatedPoints={estimatedPoints}
            // It stands in the button, which has room for one sentence.
            validationHint={hint ?? payment.offReason?.split('.')[0]}
            isLoading={isSubmitting || !payment.isSettled}
            error={refusal.error}
            onConfirm={() => void book()}
          />
        )
      }
    >
      <UnfinishedRide />
      <RowGroup title="Your ride">
        <Box gap="between-lg" py="padding-3xl">
          <Strong.Xs>{formatPlaceTime(trip.scheduledPickupTime, trip.pickupTimezone, DAY_AND_TIME)}</Strong.Xs>
          <RideRoute pickup={trip.pickup} dropoff={trip.dropoff} duration={trip.duration} />
        </Box>
      </RowGroup>
      <VehicleClassSelector
        options={vehicleOptions}
        selectedId={state.selectedVehicleId}
        isDisabled={isSubmitting}
        onSelect={(selectedVehicleId) => {
          actions.selectVehicle(selectedVehicleId);
          rideDraft.keep({ selectedVehicleId });
        }}
      />
      {passenger && (
        <PassengerSection
          passenger={passenger}
          isDisabled={isSubmitting}
          onChange={(changes) => {
            actions.setPassenger(0, changes);
            rideDraft.keep({ passengers: [{ ...passenger, ...changes }] });
          }}
        />
      )}
      {airportCode && (
        <FlightInformation
          airportCode={airportCode}
          flightNumber={state.flight ?? ''}
          setFlightNumber={(flight) => {
            actions.setFlight(flight);
            rideDraft.keepFlight(flight, Boolean(trip.pickup.airportIata));
          }}
          flight={flight}
          isDisabled={isSubmitting}
        />
      )}
      {ledger.currency === 'USD' && (
        <RowGroup title="Points and credits">
          {creditTiles}
          <PointsEntry bookingType={bookingType} total={payment.afterCredits} />
        </RowGroup>
      )}
      <BookingCard {...cardChoice.payWith} isDisabled={isSubmitting} />
      {hasPrice && (
        <PriceCard
          lines={[
            { label: 'Ride', value: formatAmount(ledger.rideCharge, ledger.currency) },
            ledger.taxesAndFees > 0 && {
              label: 'Taxes and fees',
              value: formatAmount(ledger.taxesAndFees, ledger.currency),
            },
            ledger.zelkCashApplied > 0 && { label: 'Zelk Cash', value: formatAmount(-ledger.zelkCashApplied) },
            ledger.pointsApplied > 0 && {
              label: formatPoints(ledger.pointsApplied),
              value: formatAmount(-ledger.pointsValueApplied),
            },
          ]}
          total={{ label: 'Due now', value: formatAmount(ledger.total, ledger.currency) }}
        />
      )}
      <BlacklaneCheckoutTerms isAccepted={state.termsAccepted} onAcceptChange={actions.setTermsAccepted} />
      {cancellationPolicy && <CancellationTerms policy={cancellationPolicy} timeZone={trip.pickupTimezone} />}
    </Page>
  );
}

function CancellationTerms({ policy, timeZone }: { policy: BlacklaneCancellationPolicy; timeZone?: string }) {
  const text = policy.freeUntil
    ? `Cancel for free until ${formatPlaceTime(policy.freeUntil, timeZone, DAY_AND_TIME)}.`
    : getCancellationFeeCopy(policy);
  return <Secondary.Sm>{text}</Secondary.Sm>;
}

const toSearch = (params: BlacklaneCheckoutParams): ChauffeurSearch => {
  const { serviceType, departAt = '', pickupTimezone, voucherCode, rideshareOfferCode } = params;
  const [pickup, dropoff] = [getPickup(params), getDropoff(params)];
  return {
    serviceType,
    scheduledPickupTime: departAt,
    ...(pickupTimezone && { pickupTimezone }),
    pickup: pickup ?? { airportIata: '' },
    ...(isHourlyBooking(params) ? { duration: getDuration(params) } : { dropoff: dropoff ?? undefined }),
    ...(voucherCode && { voucherCode }),
    ...(rideshareOfferCode && { rideshareOfferCode }),
  };
};

function useOwnPassenger(): BlacklaneCheckoutPassenger {
  const { firstName = '', lastName = '' } = useUser();
  const { phoneNumber } = useContactDetails();
  const { countryCode: phoneCountryCode = '+1', nationalNumber = '' } = splitPhoneNumber(phoneNumber) ?? {};
  return { ...makeEmptyPassenger(), firstName, lastName, phoneCountryCode, phoneNumber: nationalNumber };
}

/** The ride to book. The address bar must not show where a member goes, so after a reload it comes from the device. */
function useRide(given: Partial<BlacklaneCheckoutParams> | undefined): BlacklaneCheckoutParams {
  const [ride] = useState(() => given ?? zelkStorage.getObject<Partial<BlacklaneCheckoutParams>>(memberKey(RIDE_KEY)));
  useEffect(() => {
    if (ride) zelkStorage.setObject(memberKey(RIDE_KEY), ride);
  }, [ride]);
  return { serviceType: 'transfer', ...ride };
}

/** Books a chauffeur ride that a search or an offer described. */
export default function BlacklaneCheckout({ route }: ScreenProps<'BlacklaneCheckout'>) {
  const params = useRide(route.params);
  const changeSearch = useChangeSearch();
  const getErrorText = useTravelErrorText(TravelApiPattern.BLACKLANE);
  // Only at the opening: from then on the checkout says it.
  const [hint] = useState(() => getRideHint(params));
  const search = toSearch(params);
  const { draft } = useRideDraft(search);
  const { flightNumber } = params;
  const { state: chosen, actions } = useCheckoutState({ ...draft, ...(flightNumber && { flight: flightNumber }) });
  const own = useOwnPassenger();
  // The passenger is the member until they say otherwise.
  const state = chosen.passengers[0]?.phoneNumber ? chosen : { ...chosen, passengers: [own] };
  const card = useTravelCard(bookingType);
  const {
    currentData: data,
    error,
    isFetching,
    refetch,
  } = useSearchChauffeursQuery(search, { skip: hint !== undefined });

  const trackFailure = useEffectEvent((failure: unknown) => {
    const zelkErr = format(failure);
    void trackEvent(ZelkEventType.ERROR, {
      code: TravelTrackingEvents.BLACKLANE_SEARCH_ERROR,
      metadata: {
        screen,
        errorCode: zelkErr.code,
        errorMessage: zelkErr.message,
        errorCustomProperties: getCustomProperties(failure),
      },
    });
  });
  useEffect(() => {
    if (error) trackFailure(error);
  }, [error]);

  const vehicle = data && findVehicle(data.vehicleOptions, state.selectedVehicleId);
  if (data && vehicle) {
    return (
      <ThemeProvider colorOptions={{ context: 'travel' }}>
        <TravelCreditsProvider
          bookingType={bookingType}
          purchaseId="new"
          bookingAmount={vehicle.priceCents / 100}
          cardId={card.card && String(card.card.id)}
          skip={card.isLoading}
        >
          <Checkout data={data} search={search} state={state} actions={actions} card={card} />
        </TravelCreditsProvider>
      </ThemeProvider>
    );
  }

  const searchAgain = { label: CHANGE_SEARCH, onPress: changeSearch };
  function renderState() {
    if (hint) {
      const text = 'Search again to see cars and prices.';
      return <EmptyState icon="car-profile-regular" title={hint} text={text} action={searchAgain} />;
    }
    if (isRefusal(error)) {
      return (
        <EmptyState
          icon="car-profile-regular"
          title="We can’t price this ride"
          text={getErrorText(error)}
          action={searchAgain}
        />
      );
    }
    if (error)
      return <ErrorState title="We couldn’t load your ride" onRetry={refetch} error={error} isRetrying={isFetching} />;
    if (!data) return <LoadingRows count={5} />;
    return (
      <EmptyState
        icon="car-profile-regular"
        title="No cars available"
        text="Chauffeurs don’t drive this route yet. Try another pickup or drop-off."
        action={searchAgain}
      />
    );
  }
  return (
    <Page title={TITLE} testID="chauffeur-checkout">
      <UnfinishedRide />
      {renderState()}
    </Page>
  );
}
