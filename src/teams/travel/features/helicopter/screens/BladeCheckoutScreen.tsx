import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { usePointsRedemption } from '@core/features/points-to-cash/use-points-redemption';
import { useAppDispatch } from '@core/features/store/hooks';
import { useUser } from '@core/features/user/use-user';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { ErrorText } from '@kit/screen/ErrorText';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { ConfirmButton } from '@kit/screen/ReviewPage';
import { RowGroup } from '@kit/screen/rows';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { showToast } from '@kit/toasts/show-toast';
import { formatAmount, formatPoints } from '@travel/amounts';
import { getBladeCheckoutValidationHint } from '@travel/blade/fares';
import { buildBladePassengersFromFormValues } from '@travel/blade/passengers';
import type {
  BladeBookingDetails,
  BladeBookingRequest,
  BladeFareClass,
  BladeFlightQuote,
  BladeUpgradeQuantities,
} from '@travel/blade/types';
import { CheckoutBookingTypes, TravelCreditType } from '@travel/bookings/types';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { useTravelCheckoutOrderTotal } from '../../flight-checkout/rules';
import { CardSection } from '../../travel-checkout/parts/CardSection';
import { PointsEntry, usePointsLimits } from '../../travel-checkout/parts/PointsEntry';
import { useTravelCard } from '../../travel-checkout/payment-card';
import { travelCreditsApi } from '../../travel-checkout/requests';
import { sumCredits } from '../../travel-checkout/rules';
import { TravelCreditsProvider, useTravelCreditsContext } from '../../travel-checkout/TravelCreditsProvider';
import { useGetTravelerProfilesQuery } from '../../travelers/requests';
import { useBladeCredits } from '../blade-credits';
import { BLADE_CHECKOUT_SCREEN, BladeEvents } from '../events';
import { buildBladeBookingRequest, getBladeOrderPrice } from '../order';
import { useBladeLocations } from '../parts/BladeSearchForm';
import { BladeCheckoutPaymentSummary, BladeFlightSummaryCard } from '../parts/checkout';
import { FlightSelector } from '../parts/FlightSelector';
import { usePassengerRows } from '../parts/PassengerSheet';
import { BladeUpgradesSection, needsAddress } from '../parts/upgrades';
import { applyPrefill, getPassengerIds, useBladePassengerPrefill } from '../passenger-form';
import { useGetBladeFlightQuery } from '../requests';
import { getAirportCode, readPassengers } from '../search-params';
import { passengerEntered, selectBladeCheckout } from '../state';
import {
  isClientError,
  useBladeBookingLookUp,
  useBladeErrorMessage,
  useBookBlade,
  useChooseAnotherFlight,
} from '../use-book-blade';
import { useFoundBooking } from '../use-found-booking';
import { useTravelPointsEarned } from '../use-travel-points-earned';

const bookingType = CheckoutBookingTypes.BLADE;

interface Props {
  quote: BladeFlightQuote;
  fare: BladeFareClass;
  passengers: number;
  tripId?: string;
  card: ReturnType<typeof useTravelCard>;
}

function Checkout({ quote, fare, passengers, tripId, card: cardChoice }: Props) {
  const { product: flight, upgrades, luggagePolicy } = quote;
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const chooseAnother = useChooseAnotherFlight();
  const { card } = cardChoice;
  const credits = useTravelCreditsContext();
  const { enabledPoints, enabledPointsInDollars } = credits;
  const { passengers: entries, address } = useSelector(selectBladeCheckout);

  const { currentData: locations = [] } = useBladeLocations();
  const [quantities, setQuantities] = useState<BladeUpgradeQuantities>({});
  const [connectingFlight, setConnectingFlight] = useState('');
  const [hasAccepted, setHasAccepted] = useState(false);
  const [hint, setHint] = useState<string>();
  const [goneMessage, setGoneMessage] = useState<string>();

  const { enabledCredits, creditTiles } = useBladeCredits({
    freeFlightIds: quote.freeFlightCreditIds,
    seatPrice: flight.pricePerSeat + (fare.priceIncrementPerSeat ?? 0),
  });
  const price = getBladeOrderPrice({
    flight,
    fare,
    passengers,
    upgrades,
    quantities,
    credits: enabledCredits,
    pointsInDollars: enabledPointsInDollars,
  });
  const { total, afterCredits, due } = price;
  const { maximum } = usePointsLimits({ bookingType, total: afterCredits });
  const totalText = useTravelCheckoutOrderTotal({
    totalCashAmount: total,
    pointsToApply: enabledPoints,
    pointsAppliedDollarValue: enabledPointsInDollars,
    travelCreditsDiscount: sumCredits(price.credits),
  });
  const isSettled = !credits.isLoading && (enabledPoints === 0 || (maximum !== undefined && enabledPoints <= maximum));
  const zelkCash = sumCredits(price.credits.filter(({ type }) => type === TravelCreditType.ZELK_CASH));
  const { additionalPointsEarned } = useTravelPointsEarned({
    useCase: 'BLADE',
    cashChargedDollars: due,
    zelkCashApplied: zelkCash,
    pointsValueApplied: enabledPointsInDollars,
  });

  const ids = getPassengerIds(passengers);
  const [firstId = ''] = ids;
  const profiles = useGetTravelerProfilesQuery();
  const prefill = useBladePassengerPrefill({
    isRodedizaCreditEnabled: price.credits.some(({ type }) => type === TravelCreditType.RODEDIZA_CREDIT),
    user: useUser(),
    travelerProfilesData: profiles.currentData,
    isTravelerProfilesLoading: profiles.isLoading,
    firstPassengerId: firstId,
  });
  const forms = { ...entries, [firstId]: applyPrefill(entries[firstId], prefill) };

  const { recheck: recheckPoints } = usePointsRedemption(enabledPoints, 'BLADE');
  async function recheckPayment({ zelkCashUsed = 0 }: BladeBookingRequest) {
    if (enabledPoints > 0) {
      const message = await recheckPoints({ points: enabledPoints, dollars: enabledPointsInDollars });
      if (message) return message;
    }
    if (zelkCashUsed === 0) return undefined;
    const request = travelCreditsApi.endpoints.getTravelCredits.initiate(
      { bookingType, cardId: card && String(card.id) },
      { forceRefetch: true, subscribe: false },
    );
    const fresh = await dispatch(request).unwrap();
    const cash = fresh.credits.find(({ type }) => type === TravelCreditType.ZELK_CASH)?.amount ?? 0;
    return cash < zelkCashUsed ? `You can now use up to ${formatAmount(cash)} of Zelk Cash.` : undefined;
  }

  const showReceipt = ({ bladeOrderId }: BladeBookingDetails) => {
    if (navigation.isFocused()) navigation.replace('BladeConfirmation', { bladeOrderId });
  };
  const lookUp = useFoundBooking(useBladeBookingLookUp(), showReceipt);
  const { submit, isSubmitting, reportFailure } = useBookBlade({ onFlightGone: setGoneMessage, recheckPayment });
  const rows = usePassengerRows({
    ids,
    forms,
    lockedFields: prefill.disabledFieldsByPassenger,
    isDisabled: isSubmitting,
    onChange: (id, values) => dispatch(passengerEntered({ id, values })),
  });

  const hasCar = upgrades.some((upgrade) => needsAddress(upgrade) && (quantities[upgrade.upgradeId] ?? 0) > 0);

  async function book() {
    const unmet = getBladeCheckoutValidationHint({
      paymentMethodSatisfied: due === 0 || card !== undefined,
      upgradePreferencesSatisfied: !hasCar || address !== '',
      termsSatisfied: hasAccepted,
    });
    setHint(unmet);
    if (unmet) return;
    const order = buildBladeBookingRequest({
      flight,
      fare,
      price,
      passengers: buildBladePassengersFromFormValues(ids, forms),
      quantities,
      points: enabledPoints,
      cardId: card?.id,
      connectingFlight,
      address: hasCar ? address : undefined,
      luggagePolicy: luggagePolicy.id,
      tripId,
    });
    const title = `${flight.originStationName} to ${flight.destinationStationName}`;
    const outcome = await submit({ order, listPrice: total, title, totalText });
    if (outcome.kind === 'refused') reportFailure(outcome.error, order);
    if (outcome.kind !== 'accepted' || !outcome.answer) return;
    void trackEvent(ZelkEventType.SUCCESS, {
      code: BladeEvents.BOOK_SUCCESS,
      metadata: { screen: BLADE_CHECKOUT_SCREEN, publishedFareId: flight.id },
    });
    if (navigation.isFocused()) showReceipt(outcome.answer);
    // The member went back meanwhile.
    else showToast({ title: 'Your helicopter flight is booked.', type: 'positive', animationType: 'TOP' });
  }

  function getFooter() {
    if (goneMessage) {
      return (
        <>
          <ErrorText>{goneMessage}</ErrorText>
          <Button content="Choose another flight" size="large" behavior="fill" onPress={chooseAnother} />
        </>
      );
    }
    const { missingId } = rows;
    if (missingId) {
      return (
        <Button
          content={`Add details for passenger ${ids.indexOf(missingId) + 1}`}
          size="large"
          behavior="fill"
          onPress={() => rows.open(missingId)}
        />
      );
    }
    return (
      <ConfirmButton
        content={`Book for ${totalText}`}
        error={hint}
        isLoading={isSubmitting}
        isDisabled={!isSettled}
        onPress={() => void book()}
      />
    );
  }

  return (
    <Page title="Review and book" footer={getFooter()} testID="blade-checkout">
      <OpenAttemptNotice
        submission={lookUp}
        noun="booking"
        advice="Check your trips before you book this flight again."
      />
      <BladeFlightSummaryCard flight={flight} fareName={fare.name} passengers={passengers} />
      {rows.rows}
      <BladeUpgradesSection
        upgrades={upgrades}
        quantities={quantities}
        address={address}
        isDisabled={isSubmitting}
        onChange={setQuantities}
      />
      <RowGroup title="Connecting flight">
        <FlightSelector
          airportCode={getAirportCode(locations, flight)}
          flightNumber={connectingFlight}
          setFlightNumber={setConnectingFlight}
          descriptionLabel="Optional, so we know if it’s late"
          isDisabled={isSubmitting}
        />
      </RowGroup>
      <RowGroup title="Points and credits">
        {creditTiles}
        <PointsEntry bookingType={bookingType} total={afterCredits} />
      </RowGroup>
      <CardSection {...cardChoice} isDisabled={isSubmitting} />
      <BladeCheckoutPaymentSummary price={price} passengers={passengers} />
      {additionalPointsEarned > 0 && (
        <Secondary.Sm>
          You’ll earn about {formatPoints(additionalPointsEarned)} on top of your card’s points.
        </Secondary.Sm>
      )}
      <Box flexDirection="row" alignItems="flex-start" gap="between-md">
        <Checkbox
          accessibilityLabel="I accept the fare rules and BLADE’s terms"
          isSelected={hasAccepted}
          isDisabled={isSubmitting}
          onPress={() => {
            setHasAccepted(!hasAccepted);
            setHint(undefined);
          }}
        />
        <Box flex={1}>
          <Secondary.Sm>I accept the fare rules and BLADE’s terms. {luggagePolicy.text}</Secondary.Sm>
        </Box>
      </Box>
    </Page>
  );
}

/** Books a seat on a helicopter. */
export default function BladeCheckoutScreen({ route }: ScreenProps<'BladeCheckout'>) {
  const { publishedFareId = '', fareClassId, tripId, passengers: count } = route.params ?? {};
  const passengers = readPassengers(count);
  const chooseAnother = useChooseAnotherFlight();
  const getMessage = useBladeErrorMessage();
  const card = useTravelCard();
  const query = useGetBladeFlightQuery({ publishedFareId, passengers }, { skip: publishedFareId === '' });
  const { currentData: quote, error, isFetching, refetch } = query;
  const fare = quote?.fareClasses?.find(({ id }) => id === fareClassId);
  if (quote && fare) {
    return (
      <ThemeProvider colorOptions={{ context: 'travel' }}>
        <TravelCreditsProvider
          bookingType={bookingType}
          bookingAmount={(quote.product.pricePerSeat + (fare.priceIncrementPerSeat ?? 0)) * passengers}
          passengers={passengers}
          cardId={card.card && String(card.card.id)}
          skip={card.isLoading}
        >
          <Checkout quote={quote} fare={fare} passengers={passengers} tripId={tripId} card={card} />
        </TravelCreditsProvider>
      </ThemeProvider>
    );
  }
  const isGone = quote !== undefined || publishedFareId === '' || (error !== undefined && isClientError(error));
  return (
    <Page title="Review and book" testID="blade-checkout">
      {!isGone && !error && <LoadingRows count={4} />}
      {isGone && (
        <EmptyState
          icon="helicopter-regular"
          title="This flight is gone"
          text={error ? getMessage(error) : 'Please choose another flight.'}
          action={{ label: 'Choose another flight', onPress: chooseAnother }}
        />
      )}
      {error && !isGone && (
        <ErrorState title="We couldn’t load this flight" onRetry={refetch} isRetrying={isFetching} />
      )}
    </Page>
  );
}
