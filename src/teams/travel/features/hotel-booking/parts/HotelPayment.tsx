/*
 * Builds the payment section of a booked stay. Pending, failed and unexplained bookings show
 * nothing; the others get one of three bodies: the lines of a refund, the property's cancellation
 * fee, or the price with its total. The price body subtracts credits and points between the
 * charges and the total. Whether the property collects the money itself decides the wording, the
 * total and the extra cards throughout.
 */
import { useToday } from '@core/services/time/use-time';
import { ValueLine } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { TotalLine } from '@kit/screen/TotalLine';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { formatAmount, formatPoints, getCostNumber } from '@travel/amounts';
import { isFailedBookingStatus, isInactiveBookingStatus, isPendingBooking } from '@travel/bookings/status';
import { isDayInPast } from '@travel/dates';
import { PaymentType } from '@travel/hotels/enums';
import { getHotelAggregatePaymentTotals, isPostPaidRate } from '@travel/hotels/payments';
import type { HotelBookingRecord } from '@travel/hotels/types';
import { travelStrings } from '@travel/texts/travel';
import { View } from 'react-native';
import { PostPaidTravelCreditNotice } from '../../hotel-checkout/parts/PostPaidTravelCreditNotice';
import { DueAtPropertyCard, RoomUpgradeLine, TaxesAndFees } from '../../hotel-checkout/parts/price-rows';
import { getPriceLines } from '../../hotel-checkout/rules';
import { PaymentMethodCard } from '../../travel-checkout/parts/booking-details';
import { getCancellationFeeLine, getPaidLine, getTotalLabel } from '../rules';
import { RefundLines } from './HotelCancelSheet';

/** Points and credits that paid a part of the stay. */
function Discounts({ booking }: { booking: HotelBookingRecord }) {
  const totals = getHotelAggregatePaymentTotals(booking);
  // A partial summary carries no breakdown into points and credits, so there is nothing to list.
  if (totals.type === 'partial') return null;
  const { pointsUsed = 0, pointsValue, zelkCashUsed, globalCreditUsed, specificCreditUsed } = totals;
  // Converted to numbers first, so that a credit that is missing or zero can be dropped by one
  // comparison.
  const credits = [
    { label: travelStrings.ZELK_CASH, amount: getCostNumber(zelkCashUsed) },
    { label: travelStrings.TRAVEL_CHECKOUT_HOTEL_CREDIT, amount: getCostNumber(specificCreditUsed) },
    { label: travelStrings.TRAVEL_CHECKOUT_TRAVEL_CREDIT, amount: getCostNumber(globalCreditUsed) },
  ].filter(({ amount }) => amount > 0);
  // Amounts are negated because they reduce the price above them: a credit of 25 is shown as -25.
  // The points' value is negated only when it is there, since negating undefined would give NaN.
  return (
    <>
      {credits.map(({ label, amount }) => (
        <ValueLine key={label} label={label} value={formatAmount(-amount)} />
      ))}
      {pointsUsed > 0 && (
        <ValueLine label={formatPoints(pointsUsed)} value={formatAmount(pointsValue && -pointsValue)} />
      )}
    </>
  );
}

function PaidTotal({ booking }: { booking: HotelBookingRecord }) {
  const { priceDetails, aggregatePaymentDetails: totals } = booking;
  const today = useToday();
  // The day matters for the label alone: once the check-out day is past, an amount due at the
  // property is called a total.
  const paidLine = getPaidLine(booking, today);
  // Without a price there are no rows to list, so what is known of the payment stands alone, or
  // nothing at all.
  if (!priceDetails) return paidLine && <TotalLine {...paidLine} />;
  const isPostPaid = isPostPaidRate(booking);
  // A canceled stay, or one whose check-out has passed, has nothing left to collect, so the card
  // for it is hidden.
  const isDue = !isInactiveBookingStatus(booking.status) && !isDayInPast(booking.checkOutDate, today);
  const { room, taxes, fees, total, currency } = getPriceLines(priceDetails, isPostPaid);
  // The property may collect in its own currency; without one the currency of the price lines
  // applies, which is why those are read first.
  const { dueAtHotelAmount = 0, dueAtHotelCurrency = currency } = priceDetails;
  // Tests for undefined and not for falsiness: a stay of 300 covered by points has a charge of 0,
  // and must show 0 as paid instead of 300.
  const paid =
    totals?.totalCashCharged === undefined
      ? formatAmount(total, currency)
      : formatAmount(totals.totalCashCharged, totals.totalCashChargedCurrency);
  return (
    <View>
      <ValueLine label="Room" value={formatAmount(room, currency)} />
      <TaxesAndFees taxes={taxes} fees={fees} currency={currency} />
      {isPostPaid && dueAtHotelAmount > 0 && (
        <ValueLine label="City tax" value={formatAmount(dueAtHotelAmount, dueAtHotelCurrency)} />
      )}
      <Discounts booking={booking} />
      {isPostPaid ? (
        <>
          <RoomUpgradeLine cost={booking.roomUpgradeUsd} />
          {paidLine && <TotalLine {...paidLine} />}
        </>
      ) : (
        <TotalLine label={getTotalLabel(booking)} value={paid} note={travelStrings.INCLUDING_TAXES_AND_FEES} />
      )}
      {!isPostPaid && dueAtHotelAmount > 0 && isDue && (
        <DueAtPropertyCard amount={dueAtHotelAmount} currency={dueAtHotelCurrency} />
      )}
    </View>
  );
}

/** What a stay cost and how it was paid; for a canceled one, what came back. */
export function HotelPayment({ booking }: { booking: HotelBookingRecord }) {
  const { paymentMethod, refundDetails, priceDetails, statementCreditUsd = 0 } = booking;
  // The paid line is asked for just to learn whether there is one. Its label is ignored here, so
  // no day is passed.
  const isKnown = refundDetails || priceDetails || paymentMethod || getPaidLine(booking);
  // A booking that failed has charged nothing, whatever it was to cost.
  if (isPendingBooking(booking) || isFailedBookingStatus(booking.status) || !isKnown) return null;
  const isPostPaid = isPostPaidRate(booking);
  // Refund details take precedence: with them the refund lines already include the fee, so this
  // case covers a canceled post-paid stay that has none.
  const isCanceledAtProperty = isPostPaid && !refundDetails && isInactiveBookingStatus(booking.status);
  // What the property would have charged isn't due anymore. A deposit may have been paid by then.
  if (isCanceledAtProperty && booking.paymentType !== PaymentType.DEPOSIT) return null;
  // For a post-paid stay the first refund line is what the property charges, so "Refund" would be
  // the wrong heading.
  const refundTitle = isPostPaid ? 'Payment' : 'Refund';
  // Exactly one of the three bodies is rendered, as being canceled at the property requires that
  // there are no refund details. The fee line is built without a fee there and reads "See its
  // policy".
  return (
    <Box gap="between-md">
      <SectionHeading title={refundDetails ? refundTitle : 'Payment'} />
      <Card layout="dense" shadowMode="xSmallBottom">
        {refundDetails && <RefundLines booking={booking} refund={refundDetails} />}
        {isCanceledAtProperty && <TotalLine {...getCancellationFeeLine()} />}
        {!refundDetails && !isCanceledAtProperty && <PaidTotal booking={booking} />}
        {paymentMethod && <PaymentMethodCard {...paymentMethod} />}
      </Card>
      {!refundDetails && !isCanceledAtProperty && (
        <PostPaidTravelCreditNotice creditAmount={statementCreditUsd} isZelkCard={paymentMethod?.isZelkCard === true} />
      )}
    </Box>
  );
}
