import { useAppDispatch } from '@core/features/store/hooks';
import { hasSameContent } from '@core/services/submission/content';
import { useSubmission } from '@core/services/submission/use-submission';
import { ownValue } from '@core/services/utilities/own-value';
import { QueryView } from '@kit/screen/QueryView';
import { ValueLine } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { formatAmount, formatPoints, getCostNumber } from '@travel/amounts';
import type { Booking } from '@travel/bookings/status';
import { TravelTrackingScreens } from '@travel/events';
import {
  type BookedFlight,
  flightBookingApi,
  refreshAfterFlightPayment,
  useGetCancellationQuoteQuery,
} from '@travel/flights/booking-requests';
import { FlightChangeRefundTo } from '@travel/flights/change/enums';
import type { FlightCancellationQuote } from '@travel/flights/change/types';
import { travelStrings } from '@travel/texts/travel';
import { useRef } from 'react';
import { StaysAndRidesNote } from '../../../parts/StaysAndRidesNote';
import {
  ConfirmCancellation,
  getRefundErrorTitle,
  getRefusalText,
  RefundFrame,
  recheckRefund,
  useCancellationReport,
} from '../../travel-checkout/parts/cancellation';
import { useRefreshOnRefusal } from '../../travel-checkout/use-refresh-on-refusal';
import { useCancellationCallout } from '../content';
import { useFlightCancellationLookUp } from '../use-look-ups';

const REFUND_LABELS = {
  [FlightChangeRefundTo.ORIGINAL_FORM_OF_PAYMENT]: 'Back to your card',
  [FlightChangeRefundTo.AIRLINE_CREDITS]: 'Airline credit',
};

/** Points and credits come back as such, beside the money. */
function returnsRewards(quote: FlightCancellationQuote): boolean {
  const { refundPoints, refundZelkCash, refundTravelCredit, returnedAirlineCredit } = quote;
  const rewards = [refundPoints, refundZelkCash, refundTravelCredit, returnedAirlineCredit];
  return rewards.some((amount) => getCostNumber(amount) > 0);
}

function describeRefund(quote: FlightCancellationQuote, airline: string): string {
  const { refundTo } = quote;
  const returnsMoney = getCostNumber(quote.refundAmount) > 0;
  if (!returnsMoney && !returnsRewards(quote)) {
    // The fee of a refundable fare may be all that was paid.
    if (refundTo) return 'You won’t get anything back for this flight.';
    return 'This fare isn’t refundable, so you won’t get anything back.';
  }
  if (refundTo === FlightChangeRefundTo.ORIGINAL_FORM_OF_PAYMENT) {
    return `Your refund goes back the way you paid.${returnsMoney ? ' Cards can take up to 10 days.' : ''}`;
  }
  if (refundTo === FlightChangeRefundTo.AIRLINE_CREDITS) {
    return `You’ll get a credit for your next flight with ${airline}.`;
  }
  return 'This is what you get back for this flight.';
}

function Refund({ quote, airline }: { quote: FlightCancellationQuote; airline: string }) {
  const { refundTo, refundAmount, refundCurrency, penaltyAmount } = quote;
  const { refundPoints, refundZelkCash, refundTravelCredit, returnedAirlineCredit } = quote;
  return (
    <Box gap="between-md">
      <RefundFrame>
        {getCostNumber(penaltyAmount) > 0 && refundTo && (
          <ValueLine label="Airline fee" value={formatAmount(penaltyAmount, refundCurrency)} />
        )}
        {(getCostNumber(refundAmount) > 0 || !returnsRewards(quote)) && (
          <ValueLine
            label={ownValue(REFUND_LABELS, refundTo) ?? 'Refund'}
            value={formatAmount(refundAmount, refundCurrency)}
          />
        )}
        {refundPoints > 0 && <ValueLine label="Points returned" value={formatPoints(refundPoints)} />}
        {getCostNumber(refundZelkCash) > 0 && (
          <ValueLine label="Zelk Cash returned" value={formatAmount(refundZelkCash)} />
        )}
        {getCostNumber(refundTravelCredit) > 0 && (
          <ValueLine label="Travel credit returned" value={formatAmount(refundTravelCredit)} />
        )}
        {getCostNumber(returnedAirlineCredit) > 0 && (
          <ValueLine label="Airline credit returned" value={formatAmount(returnedAirlineCredit)} />
        )}
      </RefundFrame>
      <Secondary.Sm>{describeRefund(quote, airline)}</Secondary.Sm>
    </Box>
  );
}

function CancellationCallout() {
  const { title, message } = useCancellationCallout();
  if (!title && !message) return null;
  return (
    <Box p="padding-3xl" gap="between-2xs" radius="radius-md" bg="element/background/container-low">
      {title && <Strong.Xs>{title}</Strong.Xs>}
      {message && <Secondary.Sm>{message}</Secondary.Sm>}
    </Box>
  );
}

/** What the member agrees to. Each quote has an id and a deadline of its own. */
const getTerms = ({ cancellationQuoteId: _id, expiresAt: _expiresAt, ...terms }: FlightCancellationQuote) => terms;
type Terms = ReturnType<typeof getTerms>;

interface Props {
  booking: BookedFlight;
  onBack: () => void;
  onCanceled: () => void;
}

/** Shows what a cancellation gives back, and confirms exactly that. */
export function Cancellation({ booking, onBack, onCanceled }: Props) {
  const dispatch = useAppDispatch();
  const { reportCanceled, reportRefused } = useCancellationReport(TravelTrackingScreens.FLIGHT_MANAGE_BOOKING);
  const query = useGetCancellationQuoteQuery(booking.id);
  useRefreshOnRefusal(query.error, () => dispatch(refreshAfterFlightPayment()));
  // The quote on the screen may have expired. The check at the press gets another one.
  const quoteId = useRef('');
  const { submit, isSubmitting, refusal } = useSubmission<Terms, Booking>({
    ...useFlightCancellationLookUp(booking.id),
    send(_, { headers, pin }) {
      const request = { ...pin({ cancellationQuoteId: quoteId.current }), headers };
      const { confirmFlightCancellation } = flightBookingApi.endpoints;
      return dispatch(confirmFlightCancellation.initiate(request, { track: false })).unwrap();
    },
    describe: () => 'Cancel flight',
    resends: 1,
    recheck: (terms) =>
      recheckRefund({
        async read() {
          const quote = await query.refetch().unwrap();
          quoteId.current = quote.cancellationQuoteId;
          return quote;
        },
        isSame: (now) => hasSameContent(terms, getTerms(now)),
        onGone() {
          dispatch(refreshAfterFlightPayment());
          onBack();
        },
      }),
  });

  async function cancel(quote: FlightCancellationQuote) {
    const outcome = await submit(getTerms(quote));
    if (outcome.kind === 'accepted') {
      reportCanceled(travelStrings.BOOKING_CANCELED_FLIGHT);
      onCanceled();
    }
    if (outcome.kind === 'refused') {
      reportRefused(outcome.error);
      // The refund may no longer be what it was.
      void query.refetch();
    }
  }

  return (
    <QueryView query={query} errorTitle={getRefundErrorTitle('flight', query.error)}>
      {(quote) => (
        <ConfirmCancellation
          noun="flight"
          isSubmitting={isSubmitting}
          error={refusal && getRefusalText(refusal)}
          onConfirm={() => void cancel(quote)}
          onKeep={onBack}
        >
          <CancellationCallout />
          <Refund quote={quote} airline={booking.owner?.name ?? 'the airline'} />
          <StaysAndRidesNote tripId={booking.tripId} />
        </ConfirmCancellation>
      )}
    </QueryView>
  );
}
