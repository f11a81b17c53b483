import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { useKeptChoice } from '@core/features/store/form-drafts';
import { useAppDispatch } from '@core/features/store/hooks';
import { useUser } from '@core/features/user/use-user';
import { useContentQuery } from '@core/services/content/use-content-query';
import { isRefusal } from '@core/services/errors/error-checks';
import { asDollars } from '@core/services/format/money';
import type { ParamsOf, ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { MINUTE_MS } from '@core/services/time/durations';
import { useClock, useTimestamp } from '@core/services/time/use-time';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { showToast } from '@kit/toasts/show-toast';
import type { VaultCollector } from '@platform/card-vault/types';
import { formatAmount, formatPoints } from '@travel/amounts';
import { isPendingBooking } from '@travel/bookings/status';
import { CheckoutBookingTypes } from '@travel/bookings/types';
import { TravelApiPattern } from '@travel/errors/codes';
import { TravelTrackingScreens } from '@travel/events';
import { HOTEL_RATE_PROMOS_QUERY } from '@travel/hotels/content';
import { formatNumberRoomsAndGuests } from '@travel/hotels/labels';
import { isPostPaidRate } from '@travel/hotels/payments';
import { findRatePromo, isDvraRate, isRateExpired } from '@travel/hotels/rates';
import { formatCancellationPolicyText, formatRateTitle, getRefundabilityInfo } from '@travel/hotels/refunds';
import type { HotelBookingRecord, HotelQuote, HotelRate } from '@travel/hotels/types';
import { travelErrorMessages } from '@travel/texts/errors';
import { hotelChangeStrings } from '@travel/texts/hotels';
import { getBookingLabelText } from '@travel/trips/bookings';
import { reloadTrips } from '@travel/trips/requests';
import { TripTabs } from '@travel/trips/types';
import { useRef, useState } from 'react';
import { CancellationTimelineSheet } from '../../hotel/parts/CancellationTimelineSheet';
import { DVRABenefitsBlock } from '../../hotel/parts/DVRABenefitsBlock';
import { useGetDvraUpgradeOfferQuery } from '../../hotel/requests';
import { refreshAfterHotelBooking } from '../../hotel-booking/requests';
import { refreshHotel } from '../../hotel-search/requests';
import { openBooking } from '../../travel-checkout/open-booking';
import { BookingCard } from '../../travel-checkout/parts/BookingCard';
import { BookingFooter } from '../../travel-checkout/parts/BookingFooter';
import { PointsEntry } from '../../travel-checkout/parts/PointsEntry';
import { useCreditTiles } from '../../travel-checkout/parts/tiles';
import { calculateAdjustedCreditAmounts, formatCreditsForBooking } from '../../travel-checkout/rules';
import { TravelCreditsProvider, useTravelCreditsContext } from '../../travel-checkout/TravelCreditsProvider';
import { getUnmetCard, useBookingRefusal, useTravelErrorText } from '../../travel-checkout/use-booking-refusal';
import { useEstimatedPointsEarned } from '../../travel-checkout/use-estimated-points-earned';
import { useTravelCard } from '../../travel-checkout/use-travel-card';
import { useTravelPayment } from '../../travel-checkout/use-travel-payment';
import BookingConfirming from '../parts/BookingConfirming';
import { PostPaidTravelCreditNotice } from '../parts/PostPaidTravelCreditNotice';
import { PriceSummary } from '../parts/PriceSummary';
import { StaySummary } from '../parts/StaySummary';
import { UnfinishedStay } from '../parts/UnfinishedStay';
import { useGetHotelQuoteQuery } from '../requests';
import { getPaymentSplit, getPolicyText, getStayPrice } from '../rules';
import { type StayContent, useBookStay } from '../use-book-stay';
import { getStayId, isGuestComplete, useGuests } from '../use-guests';
import { useProgressiveAuthRetry } from '../use-progressive-auth-retry';

const bookingType = CheckoutBookingTypes.HOTEL;
const REVIEW_TITLES = { book: 'Review and book', change: 'Review your change' };

/** Leads on from a booked stay, once: to its confirmation, or after a change to the hotels of its trip. */
function useCompletion(oldQuoteId?: string) {
  const dispatch = useAppDispatch();
  const { navigation, navigateTo } = useZelkNavigation();
  const showReceipt = useReceipt();
  const isDone = useRef(false);
  return async (booking: HotelBookingRecord) => {
    if (isDone.current) return;
    isDone.current = true;
    if (!oldQuoteId) {
      const notice = `${getBookingLabelText(booking.status, 'hotel').label}: ${booking.hotelName}`;
      return showReceipt(notice, () => openBooking('HotelConfirmation', booking));
    }
    const openChangedStay = () => {
      navigation.popToTop();
      const { tripId, quoteId } = booking;
      if (tripId) navigateTo('Trip', { tripId, initialTab: TripTabs.HotelsTab });
      else navigateTo('HotelBooking', { quoteId });
    };
    // Until then, the trip would list the former stay as booked.
    await dispatch(reloadTrips());
    const isPending = isPendingBooking(booking);
    showToast({
      title: isPending ? hotelChangeStrings.CHANGE_PENDING : hotelChangeStrings.CHANGED,
      type: isPending ? 'regular' : 'positive',
      animationType: 'TOP',
    });
    showReceipt(undefined, openChangedStay);
  };
}

/** The room upgrade that the member has chosen for a stay. Each search names its rates anew. */
function useRoomUpgrade(rate: HotelRate, stayId: string) {
  const { choice, choose } = useKeptChoice(`${bookingType}:upgrade:${stayId}`, false);
  const isChosen = choice && isDvraRate(rate);
  const { data: offer, isFetching } = useGetDvraUpgradeOfferQuery(undefined, { skip: !isChosen });
  return {
    isChosen,
    choose,
    /** Undefined until it is known. */
    cost: isChosen ? offer?.costInZelkCash : undefined,
    isLoading: isFetching && !offer,
  };
}

interface CheckoutProps {
  quote: HotelQuote;
  params: ParamsOf<'HotelCheckout'>;
  card: ReturnType<typeof useTravelCard>;
  upgrade: ReturnType<typeof useRoomUpgrade>;
}

function Checkout({ quote, params, card: cardChoice, upgrade }: CheckoutProps) {
  const { rateId, originalRate, tripId, oldQuoteId } = params;
  const { hotel, room, rate, stay } = quote;
  const { checkInDate, numRooms } = stay;
  const { navigateTo } = useZelkNavigation();
  const chooseAnother = useChooseAnother({ hotelId: hotel.id, oldQuoteId });
  const complete = useCompletion(oldQuoteId);
  const policySheet = useRef<SheetHandle>(null);
  const { card, cardProblem } = cardChoice;
  const { data: promos } = useContentQuery(HOTEL_RATE_PROMOS_QUERY, { useCache: true });
  const credits = useTravelCreditsContext();

  const getGuest = useGuests({ hotelId: hotel.id, oldQuoteId });
  const guests = Array.from({ length: numRooms }, (_, index) => getGuest(index));
  const missing = guests.findIndex((guest, index) => !isGuestComplete(guest, index));
  // The member is the main guest by default. Until they are known, “Add the main guest” would turn into “Book” under the finger.
  const isGuestLoading = useUser().isLoadingUser && missing === 0;

  const { isPostPaid, payable, refund } = getStayPrice(quote);
  const price = rate.priceDetails.usdAmounts.total ?? 0;
  // A changed stay keeps the credits that were used for it.
  const creditable = isPostPaid && !oldQuoteId ? asDollars(price) : payable;
  const appliedCredits = calculateAdjustedCreditAmounts(creditable, credits.enabledCredits);
  const payment = useTravelPayment({ bookingType, payable, credits: appliedCredits });
  const { creditsApplied, afterCredits, points, pointsValue, due } = payment;
  const creditTiles = useCreditTiles({ bookingType, total: creditable });
  const { additionalPointsEarned } = useEstimatedPointsEarned({
    useCase: 'HOTELS',
    dollarAmount: due,
    skip: due === 0,
  });
  const split = getPaymentSplit(rate);
  const atProperty = formatAmount(split?.dueAtPropertyAmount, split?.dueAtPropertyCurrency);
  const totalText = isPostPaid ? `${atProperty} at the property` : payment.totalText;

  const [collector, setCollector] = useState<VaultCollector>();
  const [goneMessage, setGoneMessage] = useState<string>();
  const [isSending, setIsSending] = useState(false);
  // The member may come back to this page after hours, and should not add guests in vain.
  const hasExpired = useClock(() => isRateExpired(rate.expiresAt));
  // The property charges this card later, so it has to be a real one.
  const needsCard = due > 0 || isPostPaid;
  const showsCard = needsCard || creditsApplied > 0;
  const refusal = useBookingRefusal({
    bookingType,
    cardId: card?.id,
    details: guests,
    unmet: getUnmetCard({ isNeeded: needsCard, cardProblem, collector }),
    title: oldQuoteId ? 'We didn’t change your stay.' : 'We didn’t book your stay.',
    flow: oldQuoteId ? 'hotel-change-book' : 'hotel-book',
    screen: TravelTrackingScreens.HOTEL,
  });

  const { submit, isSubmitting } = useBookStay({
    collector,
    onRateGone: setGoneMessage,
    recheckPayment: payment.recheck,
    onSend: () => setIsSending(true),
  });

  async function book() {
    if (!refusal.begin()) return;
    const order: StayContent['order'] = {
      ...formatCreditsForBooking(credits.credits, credits.enabledCreditsMap, creditable),
      amountInUSD: due,
      points,
      ...(card && showsCard && { cardId: String(card.id) }),
      ...(needsCard && { cvc: '{{cvv}}' }),
      guests: guests.filter(isGuestComplete),
      // Nobody pays for what the review doesn't show.
      ...(upgrade.cost !== undefined && { hasRoomUpgrade: true }),
      ...(tripId && { tripId }),
    };
    const outcome = await submit({
      order,
      rate: { rateId, oldQuoteId },
      price,
      alreadyPaid: quote.alreadyPaidUsd,
      refund,
      policyText: getPolicyText(rate, now),
      upgradeCost: upgrade.cost,
      title: hotel.name,
      totalText,
    });
    if (outcome.kind === 'accepted' && outcome.answer) await complete(outcome.answer);
    setIsSending(false);
    if (outcome.kind === 'refused') refusal.report(outcome.error);
  }

  const openGuest = (guestIndex: number) => navigateTo('HotelGuestForm', { guestIndex, hotelId: hotel.id, oldQuoteId });

  function getButtonText() {
    if (oldQuoteId) return payable > 0 ? `Change for ${totalText}` : 'Confirm change';
    return isPostPaid ? 'Book now, pay at the property' : `Book for ${totalText}`;
  }

  const promo = findRatePromo(rate, promos?.allHotelRatePromos);
  const now = useTimestamp({ every: MINUTE_MS });
  const policy = getRefundabilityInfo(rate, now);
  const { headerText, subheaderText } = formatCancellationPolicyText(policy);
  const chosenPrice = originalRate.priceDetails.usdAmounts.total;

  return (
    <Box flex={1}>
      <Page
        title={oldQuoteId ? REVIEW_TITLES.change : REVIEW_TITLES.book}
        testID="hotel-checkout"
        footer={
          <BookingFooter
            goneMessage={goneMessage ?? (hasExpired && !isSubmitting ? travelErrorMessages.RATE_EXPIRED : undefined)}
            chooseAnother={{ content: 'Choose another room', onPress: chooseAnother }}
            nextStep={
              missing < 0 || isGuestLoading
                ? undefined
                : {
                    content: missing === 0 ? 'Add the main guest' : `Add the guest for room ${missing + 1}`,
                    onPress: () => openGuest(missing),
                  }
            }
            content={getButtonText()}
            error={refusal.error}
            isLoading={isSubmitting || isGuestLoading || payment.isSettling || upgrade.isLoading}
            // A change that costs nothing takes no credits.
            offReason={creditable > 0 ? payment.offReason : undefined}
            onPress={() => void book()}
          />
        }
      >
        <UnfinishedStay showReceipt={complete} />
        {chosenPrice !== undefined && chosenPrice !== price && (
          <Box bg="validation/background/warning-container" radius="radius-lg" p="padding-3xl">
            <Secondary.Sm role="alert">
              The hotel changed this price from {formatAmount(chosenPrice)} to {formatAmount(price)}.
            </Secondary.Sm>
          </Box>
        )}
        <StaySummary
          {...hotel}
          {...stay}
          roomName={room.name}
          bedTypes={room.bedTypes}
          party={`${formatNumberRoomsAndGuests(stay)} • ${promo?.rateNameOverride || formatRateTitle(rate, now)}`}
        />

        <RowGroup title="Guests">
          {guests.map((guest, index) => {
            const isComplete = isGuestComplete(guest, index);
            return (
              <LinkRow
                key={index}
                icon="user-regular"
                title={isComplete ? `${guest.firstName} ${guest.lastName}` : 'Add a name'}
                note={index === 0 ? 'Main guest' : `Room ${index + 1}`}
                mask={isComplete}
                isDisabled={isSubmitting}
                onPress={() => openGuest(index)}
              />
            );
          })}
        </RowGroup>

        <RowGroup title="Cancellation">
          <LinkRow
            icon={policy.refundIconToken}
            title={headerText}
            note={subheaderText}
            onPress={() => policySheet.current?.open()}
          />
        </RowGroup>
        <CancellationTimelineSheet ref={policySheet} rate={rate} checkInDate={checkInDate} />

        {isDvraRate(rate) && (
          <DVRABenefitsBlock
            type="checkout"
            hotelName={hotel.name}
            dvraBenefits={rate.dvraBenefits}
            isUpgraded={upgrade.isChosen}
            onPressUpgrade={oldQuoteId ? undefined : () => upgrade.choose(!upgrade.isChosen)}
          />
        )}

        {(creditTiles.length > 0 || payable > 0) && creditable > 0 && (
          <RowGroup title={isPostPaid ? 'Credits' : 'Points and credits'}>
            {creditTiles}
            {payable > 0 && <PointsEntry bookingType={bookingType} total={afterCredits} />}
          </RowGroup>
        )}
        {isPostPaid && (
          <PostPaidTravelCreditNotice creditAmount={creditsApplied} isZelkCard={card?.isZelkCard === true} />
        )}

        {showsCard && (
          <BookingCard
            {...cardChoice.payWith}
            code={needsCard && { ref: refusal.codeField, onReady: setCollector }}
            isDisabled={isSubmitting}
          />
        )}

        <PriceSummary
          quote={quote}
          due={due}
          credits={appliedCredits}
          points={points}
          pointsValue={pointsValue}
          upgradeCost={upgrade.cost}
        />
        {oldQuoteId && quote.alreadyPaidUsd === 0 && payable > 0 && (
          <Secondary.Sm>Your old booking was due at the property. You pay for the new one now.</Secondary.Sm>
        )}
        {additionalPointsEarned > 0 && (
          <Secondary.Sm>
            You’ll earn about {formatPoints(additionalPointsEarned)} on top of your card’s points.
          </Secondary.Sm>
        )}
      </Page>
      {isSending && <BookingConfirming />}
    </Box>
  );
}

function CheckoutWithCredits({ quote, params, card }: Omit<CheckoutProps, 'upgrade'>) {
  const { oldQuoteId } = params;
  const upgrade = useRoomUpgrade(quote.rate, getStayId({ hotelId: quote.hotel.id, oldQuoteId }));
  return (
    <TravelCreditsProvider
      bookingType={bookingType}
      // As the card, they also pay if the member then takes another hotel.
      purchaseId={oldQuoteId ?? 'new'}
      cardId={card.card && String(card.card.id)}
      postPaid={isPostPaidRate(quote.rate)}
      quoteId={quote.quoteId}
      oldBookingQuoteId={oldQuoteId}
      skip={card.isLoading}
      reservedZelkCash={upgrade.cost}
    >
      <Checkout quote={quote} params={params} card={card} upgrade={upgrade} />
    </TravelCreditsProvider>
  );
}

/** Back to the hotel, with fresh rates. A stay that is being changed may have been canceled meanwhile. */
function useChooseAnother({ hotelId, oldQuoteId }: { hotelId?: string; oldQuoteId?: string }) {
  const dispatch = useAppDispatch();
  const goBack = useNavigationGoBack();
  return () => {
    dispatch(refreshHotel(hotelId));
    if (oldQuoteId) dispatch(refreshAfterHotelBooking());
    goBack();
  };
}

/** Books a room rate, or changes a booked stay to it. */
export default function HotelCheckoutScreen({ route }: ScreenProps<'HotelCheckout'>) {
  const { rateId, oldQuoteId } = route.params;
  const goBack = useNavigationGoBack();
  const chooseAnother = useChooseAnother({ oldQuoteId });
  const card = useTravelCard(bookingType, oldQuoteId);
  const getErrorText = useTravelErrorText(TravelApiPattern.HOTELS);
  const { currentData: quote, error, isFetching, refetch } = useGetHotelQuoteQuery({ rateId, oldQuoteId });
  const { isHandlingAuthError } = useProgressiveAuthRetry({ error, isFetching, refetch, onCancel: goBack });
  if (quote) {
    return (
      <ThemeProvider colorOptions={{ context: 'travel' }}>
        <CheckoutWithCredits quote={quote} params={route.params} card={card} />
      </ThemeProvider>
    );
  }
  const isGone = isRefusal(error);
  const isLoading = !error || isHandlingAuthError;
  return (
    <Page title={oldQuoteId ? REVIEW_TITLES.change : REVIEW_TITLES.book} testID="hotel-checkout">
      {isLoading && <LoadingRows count={4} />}
      {!isLoading && isGone && (
        <EmptyState
          icon="clock-regular"
          title={oldQuoteId ? 'We can’t make this change' : 'This room is gone'}
          text={getErrorText(error)}
          action={{ label: 'Choose another room', onPress: chooseAnother }}
        />
      )}
      {!isLoading && !isGone && (
        <ErrorState title="We couldn’t load this room" onRetry={refetch} error={error} isRetrying={isFetching} />
      )}
    </Page>
  );
}
