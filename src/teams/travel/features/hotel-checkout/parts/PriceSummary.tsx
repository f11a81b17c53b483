import type { DollarAmount, Dollars, Points } from '@core/services/format/money';
import { pluralizeUnit } from '@core/services/text/words';
import { ValueLine } from '@kit/screen/rows';
import { TotalLine } from '@kit/screen/TotalLine';
import { Card } from '@kit/surfaces/cards/Card';
import { formatAmount, formatPoints } from '@travel/amounts';
import { formatPostPaidForeignCurrencyAmounts } from '@travel/hotels/payments';
import { getNumberOfNights } from '@travel/hotels/stays';
import type { HotelQuote } from '@travel/hotels/types';
import { travelStrings } from '@travel/texts/travel';
import { View } from 'react-native';
import { getRefundLines } from '../../hotel-booking/rules';
import { getCreditLines, sumCredits } from '../../travel-checkout/rules';
import type { TravelCredit } from '../../travel-checkout/types';
import { getPaymentSplit, getPriceLines, getStayPrice } from '../rules';
import { DueAtPropertyCard, RoomUpgradeLine, TaxesAndFees } from './price-rows';

interface Props {
  quote: HotelQuote;
  /** What the card pays now. */
  due: Dollars;
  /** Each with what it pays. */
  credits: TravelCredit[];
  points: Points;
  pointsValue: Dollars;
  /** Of a chosen room upgrade, in Zelk Cash. */
  upgradeCost?: DollarAmount;
}

const count = (amount: number, singularUnitName: string) =>
  pluralizeUnit({ count: amount, singularUnitName, showCount: true });

/** What a stay costs, what is paid now, and what the property collects. */
export function PriceSummary({ quote, due, credits, points, pointsValue, upgradeCost }: Props) {
  const { rate, stay, alreadyPaidUsd = 0 } = quote;
  const { priceDetails } = rate;
  const { isPostPaid, payable, refund } = getStayPrice(quote);
  // A dearer stay can give something back too: credits for the old one that it can't use.
  const isRefunded = refund > 0 && payable === 0;
  const { room, taxes, fees, currency } = getPriceLines(priceDetails, isPostPaid);
  const split = getPaymentSplit(rate, sumCredits(credits) + pointsValue);
  const nights = getNumberOfNights(stay.checkInDate, stay.checkOutDate);
  const { usdDisplayValue, foreignCurrencyDisplayValue } = formatPostPaidForeignCurrencyAmounts({
    usdTotal: (priceDetails.usdAmounts.total ?? 0) + (priceDetails.dueAtHotelAmountUsd ?? 0),
    foreignTotal: priceDetails.foreignAmounts?.total,
    currencyCode: currency,
  });
  return (
    <Card layout="dense" shadowMode="xSmallBottom">
      <View>
        <ValueLine
          label={`${count(stay.numRooms, 'room')}, ${count(nights, 'night')}`}
          value={formatAmount(room, currency)}
        />
        <TaxesAndFees taxes={taxes} fees={fees} currency={currency} />
        {isPostPaid && priceDetails.dueAtHotelAmount !== undefined && (
          <ValueLine
            label="City tax"
            value={formatAmount(priceDetails.dueAtHotelAmount, priceDetails.dueAtHotelCurrency)}
          />
        )}
        {alreadyPaidUsd > 0 && <ValueLine label="Already paid" value={formatAmount(-alreadyPaidUsd)} />}
        {!isPostPaid && getCreditLines(credits).map((line) => <ValueLine key={line.label} {...line} />)}
        {points > 0 && <ValueLine label={formatPoints(points)} value={formatAmount(-pointsValue)} />}
        <RoomUpgradeLine label="Room upgrade, paid now" cost={upgradeCost} />
        {isPostPaid && refund === 0 && split ? (
          <>
            {(split.dueBeforeStay ?? 0) > 0 && (
              <ValueLine
                label="Due before your stay"
                value={formatAmount(split.dueBeforeStay, split.paymentSplitCurrency)}
              />
            )}
            <TotalLine
              label={travelStrings.DUE_AT_PROPERTY}
              value={formatAmount(split.dueAtPropertyAmount, split.dueAtPropertyCurrency)}
              note={foreignCurrencyDisplayValue && usdDisplayValue}
            />
          </>
        ) : (
          <TotalLine label={isRefunded ? 'You get back' : 'Due now'} value={formatAmount(isRefunded ? refund : due)} />
        )}
        {quote.refund && getRefundLines(quote.refund).map((line) => <ValueLine key={line.label} {...line} />)}
        {(!isPostPaid || refund > 0) && split && (
          <DueAtPropertyCard amount={split.dueAtPropertyAmount} currency={split.dueAtPropertyCurrency} />
        )}
      </View>
    </Card>
  );
}
