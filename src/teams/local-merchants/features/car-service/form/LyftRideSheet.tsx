/*
 * Collects a ride that goes with a restaurant's check, prices it, and books or changes it. Places,
 * time and car come from `useRideChoice`, the passenger from the form. Each render derives the
 * offer, the fares, the chosen fare and its cost from the choice, and from these the reason that
 * holds the button back. `callRide` checks that reason and the pickup time, copies the choice into
 * the form and submits it; `book` then sends the values and handles the outcome.
 */
import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { PayWithSection } from '@app/shared/wallet/PayWith';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import type { CheckRide } from '@core/features/rides/check-ride';
import { useAuthAwareLyftFareEstimate } from '@core/features/rides/fares';
import { createLyftValidationSchema, initialValues, type LyftRideFormValues } from '@core/features/rides/lyft-form';
import type { CarServiceConfig } from '@core/features/rides/offer-data';
import { discountRide, getNamedOffer, RideShareOfferFormActions } from '@core/features/rides/offers';
import { isValidLyftPickupTime } from '@core/features/rides/pickup-times';
import { useUser } from '@core/features/user/use-user';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { formatPhoneNumberIntl } from '@core/services/format/phone';
import { useSubmission } from '@core/services/submission/use-submission';
import { useClock } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { useZodForm } from '@kit/screen/form';
import { HeldBack } from '@kit/screen/loading';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { triggerHaptic } from '@platform/haptics';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { useFormState, useWatch } from 'react-hook-form';
import { useSelector } from 'react-redux';
import { failedToUpdateCarService } from '../../ride-booking/notices';
import { useRiderPhoneNumber } from '../accessors';
import { useZelkCarServiceContext } from '../context/dining-check';
import { OfferProvider, useOffer } from '../context/offer';
import { failedToBookCarService, ToastContextBridge, useToast } from '../context/toast';
import { ComponentName, carServiceEvents, ErrorEventName, getErrorMetadata, SuccessEventName } from '../events';
import { findRideProblem } from '../find-ride-problem';
import { OfferDetails } from '../parts/OfferDetails';
import { RideFooter } from '../parts/RideFooter';
import { TimeSelector } from '../time/TimeSelector';
import { toContent, useRideSubmission } from './booking';
import { FareEstimateForm } from './FareEstimateForm';
import { LocationForm } from './LocationForm';
import { PassengerForm } from './PassengerForm';
import { completePassenger } from './passenger';
import { useChosenFare } from './use-chosen-fare';
import { useRideCard } from './use-ride-card';
import { useRideChoice } from './use-ride-choice';

/** Lets the member see that it worked. */
const CLOSE_DELAY_MS = 500;

const { isFullyComped } = new RideShareOfferFormActions();

interface Props {
  isOpen: boolean;
  /** The ride to change. */
  ride?: CheckRide;
  /** Also by an earlier press whose response was lost: nothing more can be sent from here. */
  isBooked: boolean;
  onClosed: () => void;
  config: CarServiceConfig;
  isGuest?: boolean;
  onRideAdded: (ride: CheckRide) => void;
}

/** Books a ride with a restaurant's check. What was filled in stays while the check is on screen. */
export function LyftRideSheet({ isOpen, ride, isBooked, onClosed, config, isGuest = false, onRideAdded }: Props) {
  const { diningContext, rideShareOffer } = useZelkCarServiceContext();
  const { offer: restaurantOffer } = useOffer();
  const toastContext = useToast();
  // A guest counts as signed out even when a session exists, which decides how fares are requested
  // and whether a card is needed.
  const isAuthenticated = useSelector(isAuthenticatedSelector) && !isGuest;
  const { firstName, lastName } = useUser();
  const rider = useRiderPhoneNumber();
  const isFocused = useIsFocused();
  const sheet = useRef<SheetHandle>(null);
  useEffect(() => {
    if (isOpen) sheet.current?.open();
    else sheet.current?.close();
  }, [isOpen]);

  // The form counts as open until it is out of sight: without its prices, it would say that there are no cars.
  useEffect(() => {
    // The cleanup drops the timer when either flag changes or the sheet unmounts, so an old timer
    // can't close a sheet that has been opened again.
    if (!isOpen || !isBooked) return undefined;
    const timer = setTimeout(() => sheet.current?.close(), CLOSE_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isOpen, isBooked]);

  // Without `hiddenFields`, the time can be chosen. A hidden time starts as null, which stands for
  // a ride now.
  const isForNow = config.hiddenFields?.pickupTime === true;
  const { choice, isUntouched, change } = useRideChoice({
    isOpen,
    ride,
    places: config.defaultFormValues,
    getDefaultPickupTime: () => (isForNow ? null : rideShareOffer?.getDefaultPickupTime()),
  });
  const [hasLapsed, setHasLapsed] = useState(false);
  const payment = useRideCard(isAuthenticated, ride);
  const { origin, destination, pickupTimeMs } = choice;
  // A car can always be called now, at the full price where the restaurant pays for later rides alone.
  const coversRidesNow = useClock(() => rideShareOffer?.coversRidesNow === true);
  // A later ride takes the restaurant's offer, a ride now only if the offer covers those. Without
  // a pickup time and with `coversRidesNow` false, `offer` is null: the fares are requested
  // without an offer code, and pricing and booking get no offer either.
  const offer = pickupTimeMs || coversRidesNow ? restaurantOffer : null;
  const rideshareOfferCode = offer ? rideShareOffer?.data.rideshareOfferCode : undefined;
  // Places, time and offer code are the input, so a change to one of them asks for other fares.
  // Nothing is requested while the sheet is closed or its screen is out of focus.
  const fares = useAuthAwareLyftFareEstimate(
    { origin, destination, pickupTimeMs, rideshareOfferCode },
    { isAuthenticated, skip: !isOpen || !isFocused },
  );
  const { fareEstimates } = fares.data;
  // The choice holds only the type of car; the fare with its price is derived from the list.
  // Without a fare this is null, and `cost` with it.
  const fareEstimate = useChosenFare(fareEstimates, choice.rideType) ?? null;
  const cost = fareEstimate && discountRide(fareEstimate.priceCents, offer);
  // An unknown price doesn't count as free, so a signed-in member is asked for a card until the
  // cost turns out to be covered in full.
  const isFree = cost !== null && isFullyComped(cost);

  const submission = useRideSubmission({ orderId: diningContext.orderId, isGuest, ride, onBooked: onRideAdded });
  const { submit, isSubmitting } = useSubmission(submission);

  // Called by the form's submit, with the values that `callRide` has written into it. An accepted
  // outcome is logged as a booking and a refused one shows the error and reads the fares again;
  // any other kind ends without a message.
  async function book(values: LyftRideFormValues) {
    setError(undefined);
    const content = toContent(values, {
      orderId: diningContext.orderId,
      rideshareOfferCode,
      payment: payment.toPayment(values.cost),
      offer,
    });
    const { bookingType, rideType } = content.request;
    const log = carServiceEvents(ComponentName.LyftRideSheet);
    const outcome = await submit(content);
    if (outcome.kind === 'accepted') {
      const bookingId = outcome.answer?.bookingId;
      log.success(SuccessEventName.BookingCreated, { bookingType, rideType, bookingId });
      triggerHaptic('notificationSuccess');
    }
    if (outcome.kind !== 'refused') return;
    const metadata = { bookingType, rideType, error: getErrorMetadata(outcome.error) };
    log.error(ErrorEventName.CreateBookingApiError, metadata);
    toastContext.showToast(ride ? failedToUpdateCarService : failedToBookCarService);
    triggerHaptic('notificationError');
    setError(getErrorMessage(outcome.error, `Your ride wasn’t ${ride ? 'changed' : 'booked'}. Please try again.`));
    // The price or the car is usually not what the member saw.
    void fares.refetch();
  }

  // When a ride is changed, its passenger overrides the initial values. A new ride has none: the
  // spread then adds nothing, and the phone number is formatted from an empty string.
  const booked = ride?.rideDetails.passenger;
  const form = useZodForm({
    schema: createLyftValidationSchema(config),
    defaultValues: {
      ...initialValues,
      passenger: {
        ...initialValues.passenger,
        ...booked,
        phoneNumber: formatPhoneNumberIntl(booked?.phoneNumber ?? ''),
      },
    },
    onSubmit: book,
  });
  const passenger = useWatch({ control: form.control, name: 'passenger' });
  const details = [origin?.address, destination?.address, pickupTimeMs, choice.rideType, passenger];
  const { error, setError } = useCheckoutError(undefined, { cardId: payment.card?.id, details });
  // The member's record may load after the form has opened.
  useEffect(() => {
    // A guest's entries and a booked passenger are left alone. For others, what the form holds now
    // is passed on with the member's own details, so typed text is taken into account. The phone
    // number counts as empty until it has loaded, which runs the effect again.
    if (isGuest || booked) return;
    const own = { firstName, lastName, phoneNumber: rider.isLoading ? '' : formatPhoneNumberIntl(rider.phoneNumber) };
    form.setValue('passenger', completePassenger(form.getValues('passenger'), own));
  }, [firstName, lastName, rider.isLoading, rider.phoneNumber]);

  // Guests, signed-out members and rides that are covered in full need no card, so a missing one
  // can't hold them back.
  const cardProblem = isAuthenticated && !isFree ? payment.cardProblem : undefined;
  const { isDirty } = useFormState({ control: form.control });
  // Holds only for an existing ride whose choice, form and card are all as before. It also tells
  // the compiler that `ride` is defined where `ride.rideDetails` is read below.
  const isUnchanged = ride !== undefined && isUntouched && !isDirty && !payment.isOtherCard;
  // The service has no fares for a time that has come too close.
  const isTooSoon = fares.error?.code === 'PICKUP_TIME_TOO_SOON';
  // A time that is too close must not turn the button off: the press has to reach `callRide`,
  // which opens the dialog about it.
  const problem = isTooSoon ? undefined : findRideProblem({ origin, destination, fares, fareEstimate, cardProblem });
  const offReason = isUnchanged ? 'Nothing to update yet' : problem;
  // An unchanged ride shows the cost it was booked at, if there is one, and not the current price.
  // The first change switches to the new cost.
  const shownCost = (isUnchanged && ride.rideDetails.cost) || cost;
  // After a refusal, not before the prices have been read again.
  const isBusy = isSubmitting || isBooked || (fares.isFetching && (error !== undefined || !fareEstimate));

  /** Also for Enter in a text field. */
  async function callRide() {
    // Without this check, Enter could send a second request during the first, or a form without a
    // car.
    if (offReason || isBusy) return;
    // Never a ride now for somebody who chose a later one.
    if (isTooSoon || (pickupTimeMs && !isValidLyftPickupTime(pickupTimeMs))) return setHasLapsed(true);
    // The parts that are chosen and not typed, with the price that is on screen.
    form.setValue('origin', origin ?? null);
    form.setValue('destination', destination ?? null);
    form.setValue('fareEstimate', fareEstimate);
    form.setValue('cost', cost);
    form.setValue('pickupTimeMs', pickupTimeMs);
    // Has to come after the values above, because `book` works from them: the payment is built
    // from the cost written here.
    await form.submit();
  }

  const namedOffer = getNamedOffer(offer, destination);
  // Completes the sentences at the foot of the sheet: "Your car comes once you’ve paid your
  // check", or with a time, "Your car comes at your pickup time, as long as you’ve paid your
  // check".
  const arrival = pickupTimeMs ? 'at your pickup time, as long as' : 'once';
  // The copy may be missing at several steps. The footer then shows the ordinary cost item, even
  // for a ride that is covered in full.
  const { rideCostCopy } = rideShareOffer?.getDefaultOfferConfig()?.fullyComped ?? {};

  const footer = (
    <RideFooter priceCents={shownCost?.priceCents} error={error}>
      <RideFooter.Cost>
        {shownCost && isFullyComped(shownCost) && rideCostCopy ? (
          <RideFooter.CostContent {...rideCostCopy} />
        ) : (
          <RideFooter.CostItem cost={shownCost} isLoading={fares.isFetching && !shownCost} />
        )}
      </RideFooter.Cost>
      <RideFooter.Button
        isLoading={isBusy}
        content={ride && 'Update ride'}
        offReason={offReason}
        onPress={() => void callRide()}
      />
    </RideFooter>
  );

  // The toast and offer contexts are provided again inside the sheet, whose content is drawn
  // outside this tree. The offer passed in is the one derived above, so a ride now isn't priced
  // there with an offer that doesn't cover it.
  return (
    <>
      <SheetPartial
        ref={sheet}
        snapPoints={['92%']}
        toolbar={{ mainContent: <Heading.Xs>Your ride</Heading.Xs> }}
        actionRails={footer}
        onClosed={() => {
          // The entries outlive the sheet but the error doesn't, so the form won't open again with
          // an old message.
          setError(undefined);
          onClosed();
        }}
        testID="lyft-ride-sheet"
      >
        <ToastContextBridge value={toastContext}>
          <OfferProvider offer={offer}>
            <Box gap="between-2xl" pb="padding-4xl">
              {namedOffer && <OfferDetails title={namedOffer.title} subtitle={namedOffer.description} />}
              <LocationForm
                {...choice}
                config={config}
                onSelect={({ origin: from, destination: to }) =>
                  change({ origin: from ?? undefined, destination: to ?? undefined })
                }
              />
              {/* The offer that a time was chosen for may have ended meanwhile. */}
              {(!isForNow || Boolean(pickupTimeMs)) && (
                <TimeSelector
                  {...config.defaultFormConfig?.pickupTime}
                  value={pickupTimeMs}
                  onChange={(time) => change({ pickupTimeMs: time })}
                  onClear={() => change({ pickupTimeMs: null })}
                />
              )}
              {destination && (
                <>
                  <FareEstimateForm
                    fares={fares}
                    // The ride that is booked already keeps its car.
                    selected={fareEstimate ?? (isUnchanged ? ride.rideDetails.fareEstimate : null)}
                    arrival="after checkout"
                    onSelect={({ rideType }) => change({ rideType })}
                  />
                  {/* The cars that come in above would take a press. */}
                  <HeldBack isWaiting={fares.isLoading} gap="between-2xl">
                    <PassengerForm form={{ ...form, submit: callRide }} />
                    {isAuthenticated && !isFree && <PayWithSection {...payment.payWith} />}
                  </HeldBack>
                </>
              )}
              {destination && (
                <Secondary.Sm>
                  {isGuest && cost && !isFree
                    ? `You’ll pay for your ride together with your check. Your car comes ${arrival} you’ve paid.`
                    : `Your car comes ${arrival} you’ve paid your check.`}
                </Secondary.Sm>
              )}
            </Box>
          </OfferProvider>
        </ToastContextBridge>
      </SheetPartial>
      <SheetDialog show={hasLapsed} close={() => setHasLapsed(false)} accessibilityLabel="Pickup time has passed">
        <Box gap="between-sm" pt="padding-4xl">
          <Heading.Sm>That pickup time is too soon</Heading.Sm>
          <Secondary.Md>
            {ride ? 'Your ride is still booked as it was.' : 'We haven’t booked anything.'} Choose a new time, or take a
            ride now.
          </Secondary.Md>
          <Box gap="between-sm" mt="between-md">
            <Button content="Choose a new time" behavior="fill" onPress={() => setHasLapsed(false)} />
            <Button
              content="Ride now"
              behavior="fill"
              color="secondary"
              onPress={() => {
                // Null makes it a ride now, which changes the fares request and may drop the
                // offer. Nothing is booked by this press; the member sees the new price first and
                // uses the footer's button.
                change({ pickupTimeMs: null });
                setHasLapsed(false);
              }}
            />
          </Box>
        </Box>
      </SheetDialog>
    </>
  );
}
