/*
 * Lets a member book a ride with Lyft or Blacklane and pay for it with points, Zelk Cash and a
 * card. One form holds the state: the route and time lead to fare requests, the chosen car gives
 * the cost, and the payment context splits that cost. A press validates the form, checks the time
 * again and submits a request built for the partner. A refusal sets the error and has the fares
 * read again. When a formKey is given, what was filled in goes to a draft, from which the next
 * opening starts.
 */
import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { useCardChoice } from '@app/shared/wallet/use-card-choice';
import { useHomePlace, useRiderPhoneNumber } from '@app/teams/local-merchants/features/car-service/accessors';
import { OfferProvider } from '@app/teams/local-merchants/features/car-service/context/offer';
import { ToastProvider } from '@app/teams/local-merchants/features/car-service/context/toast';
import {
  ComponentName,
  carServiceEvents,
  getErrorMetadata,
  SuccessEventName,
} from '@app/teams/local-merchants/features/car-service/events';
import { findRideProblem } from '@app/teams/local-merchants/features/car-service/find-ride-problem';
import { completePassenger } from '@app/teams/local-merchants/features/car-service/form/passenger';
import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { useAuth } from '@core/features/auth/selectors';
import { useAuthAwareBlacklaneFareEstimate, useAuthAwareLyftFareEstimate } from '@core/features/rides/fares';
import type { CarServiceConfig } from '@core/features/rides/offer-data';
import { getNamedOffer, type RideOffer } from '@core/features/rides/offers';
import { isValidLyftPickupTime } from '@core/features/rides/pickup-times';
import { nameWayTo } from '@core/features/rides/places';
import type { LyftBookingContextSourceEnum, RidePlace, RideShareOffer } from '@core/features/rides/types';
import { useFormDraft } from '@core/features/store/form-drafts';
import { useUser } from '@core/features/user/use-user';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { formatCents } from '@core/services/format/money';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useSubmission } from '@core/services/submission/use-submission';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import { HOUR_MS } from '@core/services/time/durations';
import { getDeviceZone } from '@core/services/time/zone-offset';
import { standardSchemaResolver } from '@hookform/resolvers/standard-schema';
import { HeldBack } from '@kit/screen/loading';
import { ConfirmButton } from '@kit/screen/ReviewPage';
import { RowGroup } from '@kit/screen/rows';
import { Card } from '@kit/surfaces/cards/Card';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { Heading } from '@kit/typography/families';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { useIsFocused } from '@react-navigation/native';
import { type ComponentType, type ReactNode, useEffect, useRef, useState } from 'react';
import { FormProvider, useForm, useFormContext, useWatch } from 'react-hook-form';
import { View } from 'react-native';
import { toBlacklaneRequest, toLyftRequest, type ValidRideForm } from './forms/booking-request';
import { BlacklaneCarField, LyftCarField } from './forms/CarField';
import { FlightDetailsForm } from './forms/FlightField';
import { PassengerField } from './forms/PassengerField';
import { PickupTimeField } from './forms/PickupTimeField';
import { RouteFields } from './forms/RouteFields';
import {
  createBlacklaneMemberValidationSchema,
  createLyftMemberValidationSchema,
  getFlightDetailsFormProps,
  isSplitPending,
} from './forms/schemas';
import { INITIAL_VALUES, type MemberRideFormValues } from './forms/values';
import type { PaidBooking } from './parts/BookedRide';
import { CardMessage, CustomDivider, OfferDetails, ReservationDetails, SectionHeader } from './parts/display';
import { PriceLines, type RidePayment } from './parts/PriceLines';
import { PaymentBreakdownProvider, type RidePartner, usePaymentBreakdownContext } from './payment/payment-breakdown';
import { CardPaymentForm, CardSelectorForm, PointsPaymentForm, ZelkCashPaymentForm } from './payment/payment-forms';
import { describeCharge } from './payment/rules';
import { OPEN_RIDE_TEXTS } from './texts';
import { CAR_SERVICE, useRideBooking } from './use-ride-booking';

interface HeaderProps {
  /** In place of the usual one. */
  title?: string;
  onGoBack: () => void;
  footer?: ReactNode;
  children?: ReactNode;
}

/**
 * The partner decides about the schema, the fare request, the fields drawn and the booking
 * request. It is expected to stay the same while the form is mounted, since the starting values
 * are worked out once.
 */
interface Props {
  partner: RidePartner;
  config: CarServiceConfig;
  /** Draws the page around the form. */
  Header: ComponentType<HeaderProps>;
  source: LyftBookingContextSourceEnum;
  /** Of an invitation. */
  offer?: RideOffer | null;
  /**
   * Marks a ride by invitation. The draft then leaves out the passenger and the time of saving,
   * and the code takes the place of CAR_SERVICE as the key of the submission.
   */
  rideshareOfferCode?: string;
  reservation?: RideShareOffer['reservation'];
  /**
   * The time to start from when the draft holds none that can still be used. Without it the form
   * starts with null.
   */
  defaultPickupTime?: number | null;
  /** Keeps what the member has filled in, and their card, when they leave. */
  formKey?: string;
  onGoBack: () => void;
  onBooked: (booking: PaidBooking) => void;
  /** Above the form. */
  children?: ReactNode;
}

const pick = <Values extends object>(values: Values, fields: readonly (keyof Values)[]) =>
  Object.fromEntries(fields.map((field) => [field, values[field]])) as Partial<Values>;

/**
 * The cost isn't among these, so a draft brings back which car was chosen but not what it cost.
 * The price comes from fares that are read anew.
 */
const LYFT_FORM_FIELDS_TO_PERSIST = ['origin', 'destination', 'pickupTimeMs', 'fareEstimate'] as const;
const BLACKLANE_FORM_FIELDS_TO_PERSIST = [...LYFT_FORM_FIELDS_TO_PERSIST, 'flightDetails'] as const;

type Draft = Partial<MemberRideFormValues> & {
  /** Set for a car without an invitation: an hour later, the member goes elsewhere, and without the passenger of then. */
  savedAt?: number;
};

interface DraftProps extends Pick<Props, 'partner' | 'rideshareOfferCode' | 'defaultPickupTime'> {
  formKey: string;
}

/** Keeps the form's places, time and car, and who rides in a car that the member calls without an invitation. */
function DraftKeeper({ partner, rideshareOfferCode, formKey, defaultPickupTime }: DraftProps) {
  // Watching the whole form re-renders at every change. Doing so in a component that draws nothing
  // keeps that away from the page.
  const values = useWatch<MemberRideFormValues>() as MemberRideFormValues;
  const { save } = useFormDraft<Draft>(formKey);
  const fields = partner === 'lyft' ? LYFT_FORM_FIELDS_TO_PERSIST : BLACKLANE_FORM_FIELDS_TO_PERSIST;
  // A time that the member didn't choose follows the reservation, which may be moved.
  const isUsualTime = values.pickupTimeMs === defaultPickupTime;
  // An undefined time makes the next opening fall back to its own default. If the default was 6:00
  // PM and untouched, and the reservation moves to 8:00 PM, the form opens at 8:00 PM.
  const draft: Draft = {
    ...pick(values, rideshareOfferCode ? fields : [...fields, 'passenger']),
    ...(isUsualTime && { pickupTimeMs: undefined }),
  };
  // The draft is a new object at each render, so its text is compared instead. savedAt stays out
  // of the comparison, as it would differ at nearly every render. The effect also runs on mount,
  // so opening the form starts the hour again.
  useEffect(
    () => save(rideshareOfferCode ? draft : { ...draft, savedAt: getCurrentTimestamp() }),
    [JSON.stringify(draft)],
  );
  return null;
}

/** Fills in what the member would choose first: a pickup at home, and themselves as the passenger. */
function useUsualChoices() {
  const { setValue, getValues } = useFormContext<MemberRideFormValues>();
  const { home } = useHomePlace();
  // Depends on the home's address alone, so it doesn't run again when the member empties the
  // pickup. The values are read when it runs, and a pickup that is already there is left as it is.
  useEffect(() => {
    const isGoingHome = home && getValues('destination')?.address === home.address;
    if (home && !isGoingHome && !getValues('origin')) setValue('origin', home);
  }, [home?.address]);
  const { firstName, lastName } = useUser();
  const { isLoading, phoneNumber } = useRiderPhoneNumber();
  // Runs again as the name or number arrives. The passenger that the form holds is passed along
  // with the member's own details, and the number counts as empty while it loads.
  useEffect(() => {
    const own = { firstName, lastName, phoneNumber: isLoading ? '' : phoneNumber };
    setValue('passenger', completePassenger(getValues('passenger'), own));
  }, [isLoading, firstName, lastName, phoneNumber]);
}

/** Keeps the form's card at the one that the row shows. */
function useFormCard(purchaseId?: string) {
  const { setValue } = useFormContext<MemberRideFormValues>();
  const choice = useCardChoice('rides', { purchaseId });
  const { card = null } = choice;
  // Compares the card's uuid, so a new object for the same card changes nothing. When no card is
  // left, null goes into the form and validation can't pass with a card that is gone.
  useEffect(() => setValue('selectedCard', card), [card?.uuid]);
  return choice;
}

/** Of the clocks at the pickup. Those of a restaurant's guests are near it, and a phone may be far from both. */
const getPickupZone = (origin: RidePlace | null, reservation: Props['reservation']) =>
  origin?.timeZone ?? reservation?.timeZone ?? getDeviceZone();

/**
 * Calls both partners' hooks at every render, as hooks require, and skips the one that isn't in
 * use. Both are skipped while another page lies in front, so no prices are fetched that nobody
 * sees.
 */
function useFares({ partner, rideshareOfferCode, reservation }: Props) {
  const { isAuthenticated } = useAuth();
  const isVisible = useIsFocused();
  const [origin, destination, pickupTimeMs] = useWatch<MemberRideFormValues, ['origin', 'destination', 'pickupTimeMs']>(
    { name: ['origin', 'destination', 'pickupTimeMs'] },
  );
  const trip = { origin, destination, rideshareOfferCode };
  const lyft = useAuthAwareLyftFareEstimate(
    { ...trip, pickupTimeMs },
    { isAuthenticated, skip: !isVisible || partner !== 'lyft' },
  );
  // Blacklane takes the time as an ISO text together with the zone of the pickup, where Lyft takes
  // milliseconds. No time chosen stays null.
  const blacklane = useAuthAwareBlacklaneFareEstimate(
    {
      ...trip,
      scheduledPickupTime: pickupTimeMs ? new Date(pickupTimeMs).toISOString() : null,
      pickupTimezone: getPickupZone(origin, reservation),
    },
    { isAuthenticated, skip: !isVisible || partner !== 'blacklane' },
  );
  return { lyft, blacklane };
}

const log = carServiceEvents(ComponentName.BlacklaneMemberRideInvitation);

function Fields(props: Props) {
  const { partner, config, Header, offer = null, rideshareOfferCode, reservation, formKey, source } = props;
  const { handleSubmit } = useFormContext<MemberRideFormValues>();
  /** What the member agreed to pay with the last press. */
  const agreed = useRef<RidePayment>(undefined);
  const { payWith, cardProblem } = useFormCard(formKey);
  // An earlier attempt's booking can also end up here. What the last press agreed to says nothing
  // about its payment, so the payment is left out then.
  const submission = useRideBooking(rideshareOfferCode ?? CAR_SERVICE, (booking, isEarlier) => {
    if (partner === 'blacklane') log.success(SuccessEventName.BookingCreated, { bookingId: booking.bookingId });
    props.onBooked({ ...booking, payment: isEarlier ? undefined : agreed.current });
  });
  const { submit, isSubmitting } = useSubmission(submission);
  const { navigation } = useZelkNavigation();
  const fares = useFares(props);
  // A refusal often means that prices have changed. In an effect, because a logout also refuses, and ends the form.
  const [refusal, setRefusal] = useState<object>();
  // Each refusal brings its error object, and a new object runs the effect again. The check for
  // isUninitialized is needed because refetch throws on a query that hasn't started, for example
  // one that has been skipped so far.
  useEffect(() => {
    if (refusal && !fares[partner].isUninitialized) void fares[partner].refetch();
  }, [refusal]);
  useUsualChoices();
  const [origin, destination, pickupTimeMs, fareEstimate, cost, selectedCard, passenger] = useWatch<
    MemberRideFormValues,
    ['origin', 'destination', 'pickupTimeMs', 'fareEstimate', 'cost', 'selectedCard', 'passenger']
  >({ name: ['origin', 'destination', 'pickupTimeMs', 'fareEstimate', 'cost', 'selectedCard', 'passenger'] });
  const flightNumber = useWatch<MemberRideFormValues, 'flightDetails.flightNumber'>({
    name: 'flightDetails.flightNumber',
  });
  const namedOffer = getNamedOffer(offer, destination);
  // Where this is true, a pickup time of null means "now". Elsewhere null means that no time was
  // chosen.
  const allowsNow = partner === 'lyft' && config.optionalFields?.pickupTime === true;
  const { chosen, offReason } = usePaymentBreakdownContext();
  const coveredCopy = config.defaultOfferConfig?.fullyComped.paymentOptionsCopy;
  const merchantName = config.defaultOfferConfig?.merchant.name;
  // A Lyft ride can be priced without a time, as one for now. Blacklane's cars aren't shown until
  // there is a time.
  const isTripKnown = Boolean(origin && destination && (partner === 'lyft' || pickupTimeMs));

  // Used twice: while rendering, to explain why there is no price, and at the press, because a
  // time that was fine when it was chosen may have come too close since.
  function findTimeProblem(): string | undefined {
    if (pickupTimeMs === null) return allowsNow ? undefined : 'Choose a pickup time';
    if (isValidLyftPickupTime(pickupTimeMs)) return undefined;
    return `That pickup time is too soon. ${allowsNow ? 'Choose a new time, or ride now.' : 'Choose a new time.'}`;
  }

  // There are no prices for a time that has come too close.
  const findPriceProblem = () =>
    (origin && destination ? findTimeProblem() : undefined) ??
    findRideProblem({ origin, destination, fares: fares[partner] });
  // A card that is gone or was replaced is the problem itself.
  const trip = [origin?.address, destination?.address, pickupTimeMs, fareEstimate?.rideType];
  // A problem is passed on only when there is no cost and no request is running. So loading isn't
  // taken for a lack of cars, and a price that arrives withdraws the problem.
  const { error, setError, begin } = useCheckoutError(
    cost || fares[partner].isFetching ? undefined : findPriceProblem(),
    { cardId: selectedCard?.id, details: [...trip, passenger, flightNumber, chosen] },
  );

  // Runs after validation has passed, which is why the values can be read as a complete form.
  async function book(valid: MemberRideFormValues) {
    const values = valid as ValidRideForm;
    const timeProblem = findTimeProblem();
    // With no problem this sets undefined, which clears the message of the press before.
    setError(timeProblem);
    if (timeProblem) return;
    // Set before the request goes out, so the callback of a successful booking finds the terms of
    // this press, even if the form changes meanwhile.
    agreed.current = { ...valid, merchantName };
    // Made before the wait, so later messages name the ride that was sent and not what the form
    // holds by then.
    const summary = `${formatCents(values.cost.priceCents)} ride ${nameWayTo(values.destination.mainText)}`;
    const outcome = await submit(
      partner === 'lyft'
        ? { summary, lyft: toLyftRequest(values, source, rideshareOfferCode) }
        : {
            summary,
            blacklane: toBlacklaneRequest(values, getPickupZone(values.origin, reservation), rideshareOfferCode),
          },
    );
    // The member went back meanwhile, and a car may be on its way.
    const hasLeft = !navigation.isFocused();
    if (hasLeft && outcome.kind === 'accepted') showToast({ title: `Your ${summary} is booked`, type: 'positive' });
    // An unknown outcome is told as open. Calling it a failure could lead the member to book a
    // second car.
    if (hasLeft && outcome.kind === 'unknown') showErrorBanner(`Your ${summary} may still be going through.`);
    if (outcome.kind === 'refused') {
      if (partner === 'blacklane') log.error('api-failed/createBlacklaneBooking', getErrorMetadata(outcome.error));
      if (hasLeft) showErrorBanner(`We didn’t book your ride. ${getErrorMessage(outcome.error, 'Please try again.')}`);
      // Set even if the member has left, because the form may still be mounted below another page
      // and show it on return.
      setError(getErrorMessage(outcome.error, 'We couldn’t book your ride. Please try again.'));
      // Starts the effect that reads the fares again.
      setRefusal(outcome.error);
    }
  }

  const [card, points, zelkCash] = useWatch<MemberRideFormValues, ['card', 'points', 'zelkCash']>({
    name: ['card', 'points', 'zelkCash'],
  });
  // With a cost, what remains to wait for is its split between points, Zelk Cash and card. Without
  // one, it is the fares. So a refresh in the background doesn't hold up a price that is already
  // there.
  const isPriceSettling = cost ? isSplitPending({ card, points, zelkCash, cost }) : fares[partner].isFetching;

  const press = handleSubmit(book, (errors) => {
    // A lack of price has its own explanation in findPriceProblem, which useCheckoutError already
    // gets. A message from the schema would compete with it.
    if (errors.cost) return;
    // Those of the passenger and the flight lie a level deeper.
    const [first] = Object.values(errors).flatMap((error) => ('message' in error ? error : Object.values(error)));
    // A card error gets the text that the card choice gives, in place of the schema's. Otherwise
    // the first message counts: a passenger without a first name has no message at the top level,
    // so 'First name is required' is taken from below.
    setError(first === errors.selectedCard ? cardProblem : (first as { message?: string } | undefined)?.message);
  });

  function getLabel() {
    // Comes first, so a free ride doesn't wait for a split. Otherwise the label names a charge
    // only when the card's share is known, as in 'Book for $20.00' or 'Book for 2,000 pts'.
    if (cost?.priceCents === 0) return 'Book for free';
    if (!cost || card.amountCents === undefined) return 'Book ride';
    return `Book for ${describeCharge(points.points, card.amountCents)}`;
  }

  return (
    <Header
      title={config.defaultHeroSectionConfig?.title}
      onGoBack={props.onGoBack}
      footer={
        <>
          <OpenAttemptNotice submission={submission} {...OPEN_RIDE_TEXTS} />
          {/* Another car, place or way to pay changes it, far from here. */}
          <SpokenMessage text={cost && !isPriceSettling ? getLabel() : undefined} />
          <ConfirmButton
            content={getLabel()}
            // After a refusal, not before the prices have been read again.
            isLoading={isSubmitting || isPriceSettling || (error !== undefined && fares[partner].isFetching)}
            offReason={offReason}
            error={error}
            onPress={() => {
              // Has to come before the press. Validation is asynchronous, so the messages that it
              // or the booking sets arrive after begin has run.
              begin();
              void press();
            }}
          />
        </>
      }
    >
      {props.children}
      {namedOffer && <OfferDetails title={namedOffer.title} subtitle={namedOffer.description} />}
      {reservation && <ReservationDetails reservation={reservation} />}
      <RouteFields config={config} />
      {config.hiddenFields?.pickupTime !== true && (
        <PickupTimeField timeZone={getPickupZone(origin, reservation)} config={config} allowsNow={allowsNow} />
      )}
      {isTripKnown && (
        <View>
          {partner === 'lyft' ? <LyftCarField fares={fares.lyft} /> : <BlacklaneCarField fares={fares.blacklane} />}
        </View>
      )}
      {/* A press on the passenger would choose a car that has just come in above. */}
      <HeldBack isWaiting={fares[partner].isLoading} gap="between-2xl">
        {partner === 'blacklane' && <FlightDetailsForm {...getFlightDetailsFormProps({ origin, destination })} />}
        <SectionHeader title="Passenger">
          <PassengerField config={config} />
        </SectionHeader>
      </HeldBack>
      <CardPaymentForm selectedCard={selectedCard} />
      {cost && cost.priceCents > 0 && (
        <>
          {namedOffer ? <CustomDivider content="Pay rest with" /> : <Heading.Xs>Pay with</Heading.Xs>}
          <Card shadowMode="xSmallBottom">
            <PointsPaymentForm />
          </Card>
          <RowGroup>
            <ZelkCashPaymentForm />
            <CardSelectorForm payWith={payWith} />
          </RowGroup>
        </>
      )}
      {cost?.priceCents === 0 && coveredCopy && <CardMessage icon="gift-regular" {...coveredCopy} />}
      <PriceLines cost={cost} points={points} zelkCash={zelkCash} card={card} merchantName={merchantName} />
    </Header>
  );
}

/** The payment follows the form's price and card. */
function PaymentProvider({ partner, children }: Pick<Props, 'partner' | 'children'>) {
  // Reads the form and feeds the payment context, so it must stand inside the FormProvider and
  // around Fields, which uses that context.
  const [cost, card] = useWatch<MemberRideFormValues, ['cost', 'selectedCard']>({ name: ['cost', 'selectedCard'] });
  return (
    <PaymentBreakdownProvider partner={partner} costCents={cost?.priceCents} cardId={card?.id}>
      {children}
    </PaymentBreakdownProvider>
  );
}

/** "Now" is a choice too, where the partner drives right away. A time that has lapsed isn't kept. */
function restoreTime(partner: RidePartner, keptMs: number | null | undefined, defaultMs: number | null) {
  // null is a kept choice of "now", while undefined means that the draft has no time. For
  // Blacklane null goes on to the default, since there it is no choice.
  if (keptMs === null && partner === 'lyft') return null;
  // A kept 7:00 PM wins over a default of 9:00 PM as long as it can still be booked. After that
  // the default is taken.
  return keptMs && isValidLyftPickupTime(keptMs) ? keptMs : defaultMs;
}

/** Books a ride with either partner, and pays for it with points, Zelk Cash and a card. */
export function MemberRideForm(props: Props) {
  const { partner, config, rideshareOfferCode, formKey, defaultPickupTime = null } = props;
  // Hooks can't be called conditionally, so this one runs without a formKey too. The check of
  // formKey below makes sure that its answer isn't used then.
  const { draft } = useFormDraft<Draft>(formKey ?? '');
  const createSchema = partner === 'lyft' ? createLyftMemberValidationSchema : createBlacklaneMemberValidationSchema;

  // Worked out in the state's initializer, so once per mount. The drafts that DraftKeeper saves
  // later don't feed back into the starting values.
  const [defaultValues] = useState((): MemberRideFormValues => {
    const { origin, destination } = config.defaultFormValues ?? {};
    // Drafts of an invitation have no savedAt. It then defaults to the present, which makes their
    // age about zero, so they don't lapse. Taking it out here also keeps it from the form's
    // values.
    const { savedAt = getCurrentTimestamp(), ...left } = draft ?? {};
    // A draft saved 59 minutes ago is used, and one from two hours ago is dropped as a whole, with
    // its places, car and passenger.
    const kept = formKey && getCurrentTimestamp() - savedAt < HOUR_MS ? left : undefined;
    // Later entries win: the initial values, then the draft, then the three below. Places from the
    // config come before those of the draft, so a link to another destination isn't overruled by
    // an older trip.
    return {
      ...INITIAL_VALUES,
      ...kept,
      origin: origin ?? kept?.origin ?? null,
      destination: destination ?? kept?.destination ?? null,
      // A time that the member can't see must not be sent.
      pickupTimeMs: config.hiddenFields?.pickupTime
        ? null
        : restoreTime(partner, kept?.pickupTimeMs, defaultPickupTime),
    };
  });
  const form = useForm<MemberRideFormValues>({
    resolver: standardSchemaResolver(createSchema({ optionalFields: config.optionalFields })),
    defaultValues,
  });
  // The order of nesting matters: DraftKeeper, PaymentProvider and Fields read the form's context,
  // and Fields also needs the payment's.
  return (
    <FormProvider {...form}>
      {formKey && <DraftKeeper {...{ partner, rideshareOfferCode, formKey, defaultPickupTime }} />}
      <ToastProvider>
        <OfferProvider offer={props.offer ?? null}>
          <PaymentProvider partner={partner}>
            <Fields {...props} />
          </PaymentProvider>
        </OfferProvider>
      </ToastProvider>
    </FormProvider>
  );
}
