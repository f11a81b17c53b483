/*
 * Cancels a booked stay from a sheet: it reads what a cancellation would give back, shows it, and
 * sends the request once the member confirms. The sheet takes the booking from the hotel booking
 * context and renders its content as soon as there is one. One quote runs through the whole flow:
 * it is displayed, handed to the submission on confirmation, and compared there with a freshly
 * read quote. An accepted cancellation is reported and closes the sheet, while a refused one is
 * reported and its reason appears in the sheet. The refund lines are exported because a booking
 * that already has refund details lists them the same way.
 */
import { useAppDispatch } from '@core/features/store/hooks';
import { useContentQuery } from '@core/services/content/use-content-query';
import { useSubmission } from '@core/services/submission/use-submission';
import { Icon } from '@kit/icons/Icon';
import { QueryView } from '@kit/screen/QueryView';
import { ValueLine } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { formatAmount, getCostNumber } from '@travel/amounts';
import type { Booking } from '@travel/bookings/status';
import { TravelTrackingScreens } from '@travel/events';
import { RefundType } from '@travel/hotels/enums';
import { isPostPaidRate } from '@travel/hotels/payments';
import { type CancellationPolicyCardData, getCancellationPolicyCardData } from '@travel/hotels/refunds';
import type { HotelBookingRecord, HotelRefund } from '@travel/hotels/types';
import type { Ref } from 'react';
import { View } from 'react-native';
import { StaysAndRidesNote } from '../../../parts/StaysAndRidesNote';
import {
  CancelSheet,
  ConfirmCancellation,
  getRefundErrorTitle,
  getRefusalText,
  RefundFrame,
  recheckRefund,
  useCancellationReport,
  useCloseOnceCanceled,
} from '../../travel-checkout/parts/cancellation';
import { checkHasExpiredCredits } from '../../travel-checkout/rules';
import { useRefreshOnRefusal } from '../../travel-checkout/use-refresh-on-refusal';
import { CANCELLATION_POLICY_QUERY } from '../content';
import { useHotelBookingContext } from '../HotelBookingProvider';
import { hotelBookingApi, refreshAfterHotelBooking, useGetHotelRefundQuoteQuery } from '../requests';
import { getCancellationFeeLine, getRefundLines, isRefundItemized } from '../rules';
import { useHotelCancellationLookUp } from '../use-cancellation-look-up';

/**
 * Looked up by the policy's refund type, so a type added to the enum needs an icon here too. A
 * partial refund shares the shield with a full one; the warning is kept for stays that give
 * nothing back.
 */
const POLICY_ICONS = {
  [RefundType.FULL]: 'shield-check-fill',
  [RefundType.PARTIAL]: 'shield-check-fill',
  [RefundType.NON_REFUNDABLE]: 'warning-fill',
} as const;

const CancellationPolicyCard = (policy: CancellationPolicyCardData) => (
  <Box flexDirection="row" gap="between-md" p="padding-3xl" radius="radius-lg" bg="element/background/container">
    <Icon token={POLICY_ICONS[policy.refundType]} size="content-md" />
    <Box flex={1} gap="between-3xs">
      <Strong.Xs>{policy.cancellationPolicyTitle}</Strong.Xs>
      <Secondary.Sm>{policy.cancellationPolicyDescription}</Secondary.Sm>
    </Box>
  </Box>
);

/**
 * The refund is either a quote read before canceling or the details stored on a canceled booking;
 * both have the same shape.
 */
interface RefundLinesProps {
  booking: HotelBookingRecord;
  refund: HotelRefund;
}

/** Where each part of a refund goes, or what the property charges. */
export function RefundLines({ booking, refund }: RefundLinesProps) {
  // A stay that wasn't paid yet gives back only an upgrade and credits.
  const isPostPaid = isPostPaidRate(booking);
  const { aggregatePaymentDetails } = booking;
  // Comes back as a new array from each call, so putting the fee in front of it below changes
  // nothing that is shared.
  const lines = getRefundLines(refund);
  // Names what was spent but won't come back. With 5,000 points used and no points refund this is
  // ['points']; with expired credits as well, the sentence reads "points and credits". The filter
  // drops the false entries, which would otherwise be joined into the text.
  const lost = [
    (aggregatePaymentDetails?.totalPointsUsed ?? 0) > 0 && !refund.pointsRefundAmount && 'points',
    checkHasExpiredCredits({ aggregatePaymentDetails, refundDetails: refund }) && 'credits',
  ].filter(Boolean);
  // The fee goes first, and it is added even when unknown, so a post-paid stay has at least one
  // line.
  if (isPostPaid) lines.unshift(getCancellationFeeLine(refund.cancellationFeeUsd));
  // Reached with no lines when a prepaid stay refunds a total of 0: that counts as itemized but
  // has no parts, so an explicit zero stands in for an empty card.
  const shown = lines.length > 0 ? lines : [{ label: 'Refund', value: formatAmount(0) }];
  return (
    <View>
      {shown.map((line) => (
        <ValueLine key={line.label} {...line} />
      ))}
      {isRefundItemized(refund) && lost.length > 0 && (
        <Secondary.Sm>{`The ${lost.join(' and ')} you used for this stay can’t be returned.`}</Secondary.Sm>
      )}
    </View>
  );
}

/** What a cancellation is worth to the member: a stay that wasn't paid yet costs only its fee. */
function getRefundedAmount(booking: HotelBookingRecord, total: number, quote: HotelRefund) {
  const { cancellationFeeUsd: fee, totalRefundAmountUsd } = quote;
  // With a total of 400 and a fee of 50, a post-paid stay counts as 350 refunded. A fee of 0 is a
  // known fee and yields the full 400; only an undefined one falls back to the total of the quote.
  return isPostPaidRate(booking) && fee !== undefined ? getCostNumber(total - fee) : totalRefundAmountUsd;
}

/**
 * The fee is compared along with the total because a post-paid stay can have the same refund total
 * while its fee has changed. Two undefined fees count as equal.
 */
const isSameRefund = (before: HotelRefund, now: HotelRefund) =>
  before.totalRefundAmountUsd === now.totalRefundAmountUsd && before.cancellationFeeUsd === now.cancellationFeeUsd;

interface ContentProps {
  booking: HotelBookingRecord;
  onClose: () => void;
}

function CancelContent({ booking, onClose }: ContentProps) {
  const id = booking.quoteId;
  // Undefined for a booking without price details; the policy card is then left out, since it
  // can't weigh a refund against an unknown total.
  const total = booking.priceDetails?.usdAmounts.total;
  const { numRooms = 1 } = booking;
  const dispatch = useAppDispatch();
  const { reportCanceled, reportRefused } = useCancellationReport(TravelTrackingScreens.HOTEL_MANAGE_BOOKING);
  useCloseOnceCanceled(booking, onClose);
  // The quote isn't cached once unused, so opening the content again asks the service for a
  // current one.
  const query = useGetHotelRefundQuoteQuery({ id });
  // An error of the quote may mean that the booking has changed elsewhere, so the callback has the
  // cached bookings read again.
  useRefreshOnRefusal(query.error, () => dispatch(refreshAfterHotelBooking()));
  // The content may still be undefined when the quote is there; the card is then built without the
  // hotel configuration.
  const { data: content } = useContentQuery(CANCELLATION_POLICY_QUERY, { useCache: true });
  const { submit, isSubmitting, refusal } = useSubmission<{ id: string; quote: HotelRefund }, Booking>({
    ...useHotelCancellationLookUp(id),
    describe: () => `Cancel ${booking.hotelName}`,
    resends: 1,
    // Compares the quote that the member confirmed, carried in the submission's input, with one
    // read now.
    recheck: ({ quote }) =>
      recheckRefund({
        // Unwrapping makes a failed read reject; without it the error would come back as an
        // ordinary result object.
        read: () => query.refetch().unwrap(),
        isSame: (now) => isSameRefund(quote, now),
        // The cached bookings are invalidated before closing, so the page under the sheet doesn't
        // go on showing the old state.
        onGone() {
          dispatch(refreshAfterHotelBooking());
          onClose();
        },
      }),
    // The id comes from the surrounding booking, and the headers given by the submission are
    // passed on with the request. Untracked, the mutation leaves no state in the store: its
    // outcome is held by the submission alone.
    send: (_, { headers }) =>
      dispatch(hotelBookingApi.endpoints.cancelHotelBooking.initiate({ id, headers }, { track: false })).unwrap(),
  });

  async function cancel(quote: HotelRefund) {
    // The quote passed here must be the one on screen, because the recheck measures the current
    // refund against it.
    const outcome = await submit({ id, quote });
    if (outcome.kind === 'accepted') {
      reportCanceled('Booking successfully canceled.');
      onClose();
    }
    // Any other kind of outcome falls through both checks, and this function then neither reports
    // nor closes.
    if (outcome.kind === 'refused') reportRefused(outcome.error);
  }

  return (
    <QueryView query={query} errorTitle={getRefundErrorTitle('stay', query.error)}>
      {(quote) => (
        <ConfirmCancellation
          noun="stay"
          isSubmitting={isSubmitting}
          error={refusal && getRefusalText(refusal)}
          onConfirm={() => void cancel(quote)}
          onKeep={onClose}
        >
          {total !== undefined && (
            <CancellationPolicyCard
              {...getCancellationPolicyCardData(getCostNumber(total), content?.hotelsConfiguration, {
                totalRefundAmountUsd: getRefundedAmount(booking, total, quote),
              })}
            />
          )}
          {/* Whoever gives up only one of them changes the stay. */}
          {numRooms > 1 && <Secondary.Sm>{`This cancels all ${numRooms} rooms.`}</Secondary.Sm>}
          <RefundFrame>
            <RefundLines booking={booking} refund={quote} />
          </RefundFrame>
          <StaysAndRidesNote tripId={booking.tripId} isForStay />
        </ConfirmCancellation>
      )}
    </QueryView>
  );
}

/** Shows what a cancellation gives back, and confirms exactly that. */
export function HotelCancelSheet({ ref }: { ref: Ref<Pick<SheetHandle, 'open'>> }) {
  // The booking can be absent while the sheet's handle already exists; the sheet then opens
  // without content.
  const { booking } = useHotelBookingContext();
  return (
    <CancelSheet ref={ref} title="Cancel stay">
      {(close) => booking && <CancelContent booking={booking} onClose={close} />}
    </CancelSheet>
  );
}
