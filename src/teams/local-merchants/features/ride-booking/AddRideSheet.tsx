import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { MapPreview } from '@app/shared/maps/ride-maps';
import { PayWithSection } from '@app/shared/wallet/PayWith';
import { useOffer } from '@app/teams/local-merchants/features/car-service/context/offer';
import {
  carServiceAdded,
  failedToBookCarService,
  useToast,
} from '@app/teams/local-merchants/features/car-service/context/toast';
import { toContent, useRideSubmission } from '@app/teams/local-merchants/features/car-service/form/booking';
import { useChosenFare } from '@app/teams/local-merchants/features/car-service/form/use-chosen-fare';
import { useRideCard } from '@app/teams/local-merchants/features/car-service/form/use-ride-card';
import { knownPlace } from '@app/teams/local-merchants/features/car-service/form/use-ride-choice';
import { RideFooter } from '@app/teams/local-merchants/features/car-service/parts/RideFooter';
import { useGetMerchantQuery } from '@core/features/merchants/requests';
import type { CheckRide } from '@core/features/rides/check-ride';
import { useAuthAwareLyftFareEstimate } from '@core/features/rides/fares';
import type { LyftRideTypeEnum } from '@core/features/rides/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useSubmission } from '@core/services/submission/use-submission';
import { wait } from '@core/services/utilities/wait';
import { Button } from '@kit/controls/buttons/Button';
import { Icon } from '@kit/icons/Icon';
import { Divider } from '@kit/layout/Divider';
import { ErrorState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { triggerHaptic } from '@platform/haptics';
import { useIsFocused } from '@react-navigation/native';
import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';
import { findRideProblem } from '../car-service/find-ride-problem';
import { LyftHeader } from './chrome/partner';
import { CoreSheetContextBridge, useCoreSheetContextBridge, useNeighborhoodCarService } from './context';
import { ClickEventName, ComponentName, rideEvents } from './events';
import type { PlaceValue, SectionStateReport } from './form-state';
import { carServiceUpdated, failedToUpdateCarService } from './notices';
import { DestinationForm } from './sections/destination';
import { FareEstimateForm } from './sections/fares';
import { OriginForm } from './sections/origin';
import type { PassengerValues } from './sections/passenger';
import { GuestPassengerForm, MemberPassengerForm } from './sections/passenger-forms';

const MODES = {
  add: {
    title: 'Add a ride',
    action: 'Add ride',
    event: ClickEventName.AddRideButtonPressed,
    done: carServiceAdded,
    failed: failedToBookCarService,
  },
  update: {
    title: 'Your ride',
    action: 'Update ride',
    event: ClickEventName.UpdateRideButtonPressed,
    done: carServiceUpdated,
    failed: failedToUpdateCarService,
  },
} as const;

const FREE_AS_GIFT = { variant: 'hidden-discount', fullyCompedVariant: 'gift-box' } as const;

const RESTAURANT_FAILED = 'We couldn’t load this restaurant’s address';

/** Lets the diner see that it worked. */
const CLOSE_DELAY_MS = 500;

const PickupRow = ({ place }: { place?: PlaceValue }) => (
  <Box flexDirection="row" alignItems="center" gap="between-md" style={{ minHeight: 56 }}>
    <Icon token="fork-knife-regular" size="content-md" color="action/foreground/content/secondary" />
    <View style={{ flex: 1 }}>
      <Secondary.Xs>Pickup</Secondary.Xs>
      <Strong.Xxs numberOfLines={1}>{place?.mainText}</Strong.Xxs>
    </View>
  </Box>
);

const EditRideAction = ({ onRemoveRide }: { onRemoveRide: () => void }) => (
  <Button content="Remove ride" color="secondary" behavior="fill" onPress={onRemoveRide} />
);

interface Props {
  ref?: Ref<Pick<SheetHandle, 'open' | 'close'>>;
  merchantId: string;
  orderId?: string;
  rideshareOfferCode?: string;
  /** The ride to change. */
  ride?: CheckRide;
  onRideAdded: (ride: CheckRide) => void;
  onRemoveRide: () => void;
}

/** Books a ride from the restaurant, or changes it. What was filled in stays while the check is on screen. */
export function AddRideSheet({
  ref,
  merchantId,
  orderId,
  rideshareOfferCode,
  onRideAdded,
  onRemoveRide,
  ...props
}: Props) {
  /** As of when the sheet opened: a booking changes the ride before the sheet has closed. */
  const [ride, setRide] = useState<CheckRide>();
  const mode = MODES[ride ? 'update' : 'add'];
  const { isAuthenticated } = useNeighborhoodCarService();
  const bridge = useCoreSheetContextBridge();
  const { offer, withDiscount } = useOffer();
  const { showToast } = useToast();
  const isFocused = useIsFocused();
  const sheet = useRef<SheetHandle>(null);
  const [isOpen, setIsOpen] = useState(false);
  useImperativeHandle(ref, () => ({
    open() {
      // A ride that was found again starts from its own values, not from what was filled in before.
      if (props.ride) {
        forgetTrip();
        payment.restart();
      }
      setRide(props.ride);
      setIsOpen(true);
      sheet.current?.open();
    },
    close: () => sheet.current?.close(),
  }));

  const bookedId = props.ride?.bookingHandle.bookingId;
  /** Also by an earlier press whose response was lost: nothing more can be sent from here. */
  const isBooked = isOpen && bookedId !== undefined && bookedId !== ride?.bookingHandle.bookingId;
  useEffect(() => {
    if (!isBooked) return undefined;
    const timer = setTimeout(() => sheet.current?.close(), CLOSE_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isBooked]);

  const [origin, setOrigin] = useState<SectionStateReport<PlaceValue>>();
  const [passenger, setPassenger] = useState<SectionStateReport<PassengerValues>>();
  const [newDestination, setDestination] = useState<PlaceValue>();
  const [newRideType, setRideType] = useState<LyftRideTypeEnum>();
  const payment = useRideCard(isAuthenticated, props.ride);
  const { error, setError } = useCheckoutError(undefined, {
    cardId: payment.card?.id,
    details: [newDestination, newRideType, passenger?.form?.values],
  });
  const [hasTried, setHasTried] = useState(false);
  /** A member whose record lacks something types like a guest. */
  const [mustType, setMustType] = useState(!isAuthenticated);

  function forgetTrip() {
    setDestination(undefined);
    setRideType(undefined);
  }

  const pickup = origin?.form?.isValid ? origin.form.values : undefined;
  const restaurant = useGetMerchantQuery({ merchantId });
  const destination = newDestination ?? knownPlace(ride?.rideDetails.destination);
  const fares = useAuthAwareLyftFareEstimate(
    { origin: pickup, destination, rideshareOfferCode },
    { isAuthenticated, skip: !isOpen || !isFocused },
  );
  const { fareEstimates } = fares.data;
  const fareEstimate = useChosenFare(fareEstimates, newRideType ?? ride?.rideDetails.rideType);
  const cost = withDiscount(fareEstimate?.priceCents);
  const isFree = cost?.priceCents === 0;

  const { submit, isSubmitting } = useSubmission(
    useRideSubmission({ orderId, isGuest: !isAuthenticated, ride: props.ride, onBooked: onRideAdded }),
  );

  async function submitRide() {
    const rider = passenger?.form;
    setHasTried(true);
    if (!rider?.isValid || !pickup || !destination || !fareEstimate || !cost) return;
    setError(undefined);
    const values = { passenger: rider.values, origin: pickup, destination, fareEstimate, cost };
    const terms = { orderId, rideshareOfferCode, payment: payment.toPayment(cost), offer };
    const outcome = await submit(toContent(values, terms));
    if (outcome.kind === 'accepted') {
      rideEvents(isAuthenticated ? ComponentName.MemberAddRideSheet : ComponentName.GuestAddRideSheet).click(
        mode.event,
        { rideType: fareEstimate.rideType },
      );
      await wait(CLOSE_DELAY_MS);
      sheet.current?.close();
      showToast(mode.done);
      triggerHaptic('notificationSuccess');
    }
    if (outcome.kind === 'refused') {
      triggerHaptic('notificationError');
      showToast(mode.failed);
      setError(getErrorMessage(outcome.error, 'Please try again.'));
      // The price or the car is usually not what the diner saw.
      void fares.refetch();
    }
  }

  const [riderError] = hasTried ? Object.values(passenger?.form?.errors ?? {}) : [];
  const isUnchanged =
    ride !== undefined && !newDestination && !newRideType && !passenger?.form?.dirty && !payment.isOtherCard;
  const shownCost = isUnchanged ? ride.rideDetails.cost : cost;
  const cardProblem = isAuthenticated && !isFree ? payment.cardProblem : undefined;
  const isPreparing =
    !origin || origin.isLoading || !passenger || passenger.isLoading || (fares.isFetching && !fareEstimate);
  const problem = findRideProblem({ origin: origin?.form?.values, destination, fares, fareEstimate, cardProblem });

  /** Shown, since it may be somebody else. A ride that was found again doesn't tell, and starts from the member. */
  const bookedPassenger = ride && (ride.rideDetails.passenger ?? passenger?.form?.values);

  function keepPassenger(report: SectionStateReport<PassengerValues>) {
    setPassenger(report);
    if (report.form && !report.form.isValid) setMustType(true);
  }

  return (
    <SheetPartial
      ref={sheet}
      snapPoints={['92%']}
      accessibilityLabel={mode.title}
      onClosed={() => {
        setIsOpen(false);
        setError(undefined);
        setHasTried(false);
        // An invitation keeps what was filled in; a booked ride has its own values.
        if (!ride && !isBooked) return;
        forgetTrip();
        setPassenger(undefined);
      }}
      actionRails={
        <RideFooter priceCents={shownCost?.priceCents} error={riderError ?? error}>
          <RideFooter.Cost>
            <RideFooter.CostItem
              cost={shownCost}
              isLoading={fares.isFetching && !fareEstimate}
              priceProps={FREE_AS_GIFT}
            />
          </RideFooter.Cost>
          <RideFooter.Button
            content={mode.action}
            // After a refusal, not before the prices have been read again.
            isLoading={isSubmitting || isBooked || isPreparing || (error !== undefined && fares.isFetching)}
            offReason={
              (isUnchanged && 'Nothing to update yet') ||
              (!pickup && origin?.isError && RESTAURANT_FAILED) ||
              (!passenger?.form && 'We need your name and phone number') ||
              problem
            }
            onPress={() => void submitRide()}
          />
        </RideFooter>
      }
      testID="add-ride-sheet"
    >
      <CoreSheetContextBridge value={bridge}>
        <OriginForm merchantId={merchantId} onStateChange={setOrigin} />
        <Box gap="between-2xl" pb="padding-4xl">
          <LyftHeader title={mode.title} />
          {pickup && destination && <MapPreview origin={pickup} destination={destination} />}
          {!pickup && restaurant.isError && (
            <ErrorState title={RESTAURANT_FAILED} onRetry={restaurant.refetch} error={restaurant.error} />
          )}
          <View>
            <PickupRow place={pickup} />
            <Divider />
            <DestinationForm destination={destination} onChange={setDestination} />
          </View>
          <FareEstimateForm
            isLoading={fares.isFetching && fareEstimates.length === 0}
            canAsk={Boolean(pickup && destination)}
            isError={fares.isError}
            error={fares.error}
            onRetry={fares.refetch}
            fareEstimates={fareEstimates}
            // The ride that is booked already keeps its car.
            defaultFareEstimate={fareEstimate ?? (isUnchanged ? ride.rideDetails.fareEstimate : undefined)}
            onChange={setRideType}
          />
          {mustType || bookedPassenger ? (
            <GuestPassengerForm
              passenger={bookedPassenger ?? passenger?.form?.values}
              onChange={(form) =>
                setPassenger((known) => (known?.form === form ? known : { isLoading: false, isError: false, form }))
              }
            />
          ) : (
            <MemberPassengerForm onStateChange={keepPassenger} />
          )}
          {isAuthenticated && cost && !isFree && <PayWithSection {...payment.payWith} />}
          <Secondary.Sm>
            {isAuthenticated || !cost || isFree
              ? 'Your car comes once you’ve paid your check.'
              : 'You’ll pay for your ride together with your check. Your car comes once you’ve paid.'}
          </Secondary.Sm>
          {ride && <EditRideAction onRemoveRide={onRemoveRide} />}
        </Box>
      </CoreSheetContextBridge>
    </SheetPartial>
  );
}
