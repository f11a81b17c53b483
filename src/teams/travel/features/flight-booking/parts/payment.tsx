import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { ownValue } from '@core/services/utilities/own-value';
import { Icon } from '@kit/icons/Icon';
import { LinkRow, RowGroup, ValueLine } from '@kit/screen/rows';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { formatAmount, formatPoints, getCostNumber, isInDollars } from '@travel/amounts';
import { isFailedBookingStatus, isInactiveBookingStatus, isPendingBooking } from '@travel/bookings/status';
import { formatTransactionDate } from '@travel/dates';
import type { BookedFlight } from '@travel/flights/booking-requests';
import { FlightChangeRefundTo } from '@travel/flights/change/enums';
import { getFlightCheckoutBaseText } from '@travel/flights/checkout/price-labels';
import {
  type FlightTransaction,
  formatFlightPaymentSummary,
  getAggregatePaymentTotals,
  getFlightBookingPaymentMethods,
  getModificationTransactions,
} from '@travel/flights/payments';
import type { FlightPaymentDetails as PaymentRecord } from '@travel/flights/types';
import { travelStrings } from '@travel/texts/travel';
import type { BookingPassenger } from '@travel/travelers/types';
import { PaymentMethodCard } from '../../travel-checkout/parts/booking-details';

interface PartyProps {
  passengers?: BookingPassenger[] | null;
  isRoundTrip: boolean;
}

/** The total of a booking includes its seats and bags, for which the payment has no amount. A change has no fare. */
function getExtras({ baseAmount, taxAmount, totalAmount, ...payment }: PaymentRecord) {
  const isFareKnown = getCostNumber(baseAmount) > 0 && taxAmount != null;
  const isAllInDollars = [payment.baseCurrency, payment.taxCurrency, payment.totalCurrency].every(isInDollars);
  if (!isFareKnown || !isAllInDollars) return 0;
  return getCostNumber(getCostNumber(totalAmount) - getCostNumber(baseAmount) - getCostNumber(taxAmount));
}

/** The price breakdown of one payment. */
function FlightPaymentDetails({ paymentDetails, ...party }: PartyProps & { paymentDetails: PaymentRecord }) {
  const { baseAmount, baseCurrency, taxAmount, taxCurrency, totalAmount, totalCurrency } = paymentDetails;
  const { cashCharged, cashChargedCurrency, pointsUsed, pointsValueInUsd } = paymentDetails;
  const { zelkCashUsed, specificCreditUsed, globalCreditUsed, airlineCreditUsed } = paymentDetails;
  const credits = [
    { label: 'Airline credit', amount: airlineCreditUsed },
    { label: travelStrings.ZELK_CASH, amount: zelkCashUsed },
    { label: travelStrings.TRAVEL_CHECKOUT_FLIGHT_CREDIT, amount: specificCreditUsed },
    { label: travelStrings.TRAVEL_CHECKOUT_TRAVEL_CREDIT, amount: globalCreditUsed },
  ];
  const extras = getExtras(paymentDetails);
  return (
    <Box>
      {baseAmount != null && (
        <ValueLine label={getFlightCheckoutBaseText(party)} value={formatAmount(baseAmount, baseCurrency)} />
      )}
      {taxAmount != null && <ValueLine label="Taxes and fees" value={formatAmount(taxAmount, taxCurrency)} />}
      {extras > 0 && <ValueLine label="Seats and bags" value={formatAmount(extras)} />}
      <ValueLine label="Total" value={formatAmount(totalAmount, totalCurrency)} />
      {(pointsUsed ?? 0) > 0 && (
        <ValueLine
          label={formatPoints(pointsUsed ?? 0)}
          value={formatAmount(pointsValueInUsd == null ? undefined : -getCostNumber(pointsValueInUsd))}
        />
      )}
      {credits.map(
        ({ label, amount }) =>
          getCostNumber(amount) > 0 && (
            <ValueLine key={label} label={label} value={formatAmount(-getCostNumber(amount))} />
          ),
      )}
      <ValueLine label="Charged to card" value={formatAmount(cashCharged, cashChargedCurrency)} />
    </Box>
  );
}

interface SectionProps extends PartyProps {
  transaction: FlightTransaction;
  heading: string;
}

export function TransactionSection({ transaction, heading, ...party }: SectionProps) {
  const date = formatTransactionDate(transaction.date);
  const { cardBrand, cardNumberLastFour, isZelkCard } = transaction.paymentMethod;
  return (
    <Box gap="between-md">
      <Heading.Xs>{date ? `${heading} • ${date}` : heading}</Heading.Xs>
      <FlightPaymentDetails paymentDetails={transaction.details} {...party} />
      <PaymentMethodCard cardBrand={cardBrand} cardLastFour={cardNumberLastFour} isZelkCard={isZelkCard} />
    </Box>
  );
}

const REFUND_NOTES = {
  [FlightChangeRefundTo.ORIGINAL_FORM_OF_PAYMENT]: 'The difference from your last change went back the way you paid.',
  [FlightChangeRefundTo.AIRLINE_CREDITS]: 'The difference from your last change is now a credit with the airline.',
};

function FlightPaymentSheetContent({ booking }: { booking: BookedFlight }) {
  const { originalTransaction, lastChangeRefundTo } = getFlightBookingPaymentMethods(booking);
  const { slices, passengers, status } = booking;
  const notes = [
    lastChangeRefundTo && ownValue(REFUND_NOTES, lastChangeRefundTo),
    isInactiveBookingStatus(status) &&
      'You paid this before the flight was canceled. Any refund for the cancellation isn’t listed here.',
  ].filter((note) => typeof note === 'string');
  // Without its flights, nothing tells whether the fare was for both ways.
  const party = { passengers: slices?.length ? passengers : undefined, isRoundTrip: (slices?.length ?? 0) > 1 };
  return (
    <Box gap="between-3xl">
      {originalTransaction && <TransactionSection transaction={originalTransaction} heading="Booking" {...party} />}
      {getModificationTransactions(booking).map((transaction, index) => (
        <TransactionSection key={index} transaction={transaction} heading="Change" {...party} />
      ))}
      {notes.map((note) => (
        <Box key={note} flexDirection="row" alignItems="flex-start" gap="between-xs">
          <Icon token="info-regular" size="content-sm" color={SECONDARY_COLOR} />
          <Box flex={1}>
            <Secondary.Sm>{note}</Secondary.Sm>
          </Box>
        </Box>
      ))}
    </Box>
  );
}

/** What the booking cost, with the sheet that breaks it down. */
export function FlightPaymentRow({ booking }: { booking: BookedFlight }) {
  const sheet = useZelkSheet();
  if (isPendingBooking(booking)) return <PaymentPending />;
  // A booking that failed has charged nothing, whatever it was to cost.
  if (!booking.paymentDetails || isFailedBookingStatus(booking.status)) return null;
  const totals = getAggregatePaymentTotals(booking);
  const hasPoints = (totals.pointsUsed ?? 0) > 0;
  return (
    <>
      <RowGroup title="Payment">
        <LinkRow
          icon={hasPoints ? 'zelk-coins-fill' : 'receipt-regular'}
          title={formatFlightPaymentSummary(totals) ?? 'Payment details'}
          // The booking doesn't say what came back.
          note={isInactiveBookingStatus(booking.status) ? 'Paid before it was canceled' : 'See the price details'}
          onPress={sheet.open}
        />
      </RowGroup>
      <SheetPartial
        ref={sheet.ref}
        accessibilityLabel="Payment details"
        head={<SheetCloseToolBar title="Payment details" onClose={sheet.close} />}
      >
        <FlightPaymentSheetContent booking={booking} />
      </SheetPartial>
    </>
  );
}

/** Stands in for a payment that isn't settled yet. */
export const PaymentPending = () => (
  <Box
    p="padding-7xl"
    radius="radius-xs"
    borderWidth="stroke-sm"
    borderColor="element/foreground/contour/outline-alternate"
  >
    <Secondary.Md style={{ textAlign: 'center' }}>{travelStrings.PENDING_PAYMENT_DETAILS_DESC}</Secondary.Md>
  </Box>
);
