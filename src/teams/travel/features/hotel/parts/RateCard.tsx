import type { DollarAmount } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { Secondary, Strong, UsualPrice } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { Body, Label } from '@kit/typography/families';
import { useTextColumn } from '@kit/typography/use-text-column';
import { formatAmount, formatPoints } from '@travel/amounts';
import type { HotelRatePromo } from '@travel/hotels/content';
import { PaymentType } from '@travel/hotels/enums';
import { isPostPaidRate } from '@travel/hotels/payments';
import {
  formatPriceDiff,
  getDisplayAmount,
  getDisplayPoints,
  getHotelTotalCost,
  getPriceDiffColorToken,
  isDvraRate,
} from '@travel/hotels/rates';
import { formatRateTitle, getRefundabilityInfo } from '@travel/hotels/refunds';
import type { HotelBenefit, HotelRate } from '@travel/hotels/types';
import { flightChangeStrings } from '@travel/texts/flights';
import { travelStrings } from '@travel/texts/travel';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CancellationTimelineSheet } from './CancellationTimelineSheet';

const CONTEXT_COLOR = 'action/foreground/content/context';

/** Marks a rate of the curated program. With `benefits` it opens to list them. */
function DvraBenefitsPill({ benefits = [] }: { benefits?: HotelBenefit[] }) {
  const [isExpanded, setExpanded] = useState(false);
  const pill = (
    <>
      <Icon token="star-four-fill" size="content-xs" color={CONTEXT_COLOR} />
      <Body.Sm color={CONTEXT_COLOR} style={styles.shrink}>
        {travelStrings.DOVRENA_BENEFITS}
      </Body.Sm>
    </>
  );
  if (benefits.length === 0) return <View style={styles.pill}>{pill}</View>;
  return (
    <View style={styles.benefits}>
      <PressTarget
        role="button"
        aria-expanded={isExpanded}
        onPress={() => setExpanded(!isExpanded)}
        style={styles.pill}
      >
        {pill}
        <Icon token={isExpanded ? 'caret-up-bold' : 'caret-down-bold'} size="content-2xs" color={CONTEXT_COLOR} />
      </PressTarget>
      {isExpanded &&
        benefits.map(({ benefit, indent = 1 }, index) => (
          <View key={`${benefit}-${index}`} style={[styles.benefit, { paddingLeft: 16 + (indent - 1) * 16 }]}>
            <Box bg={CONTEXT_COLOR} style={styles.bullet} />
            <Body.Sm color={CONTEXT_COLOR} style={styles.shrink}>
              {benefit}
            </Body.Sm>
          </View>
        ))}
    </View>
  );
}

/** What has to be paid beside the room, and when. */
function getPaymentNote({ paymentType, priceDetails }: HotelRate): string {
  const { dueAtHotelAmount = 0, dueAtHotelCurrency } = priceDetails;
  const { taxes, fees } = priceDetails.usdAmounts;
  const extras = [
    taxes && taxes > 0 && `${toCurrencyString(taxes)} taxes`,
    fees && fees > 0 && `${toCurrencyString(fees)} property fees`,
  ].filter(Boolean);
  const hasNone = taxes !== undefined && fees !== undefined && dueAtHotelAmount === 0;
  return [
    extras.length > 0 ? `Includes ${extras.join(' and ')}.` : hasNone && 'No extra taxes or fees.',
    isPostPaidRate({ paymentType }) ? 'Pay at the property.' : paymentType === PaymentType.PAY_NOW && 'Pay now.',
    dueAtHotelAmount > 0 && `The property adds ${formatAmount(dueAtHotelAmount, dueAtHotelCurrency)}.`,
  ]
    .filter(Boolean)
    .join(' ');
}

interface Props {
  roomName: string;
  rate: HotelRate;
  numNights: number;
  checkInDate: string;
  showFees: boolean;
  promo?: HotelRatePromo;
  replacedTotal?: DollarAmount;
  onChoose: (rate: HotelRate) => void;
}

/** What a rate costs beyond the booking that it would replace. */
const HotelPriceDifference = ({ priceDiff }: { priceDiff: DollarAmount }) => (
  <View style={styles.price}>
    <Strong.Xs tabular color={getPriceDiffColorToken(priceDiff, 'element/foreground/content/on-surface')}>
      {formatPriceDiff(priceDiff)}
    </Strong.Xs>
    <Secondary.Xs>{flightChangeStrings.TOTAL_DIFFERENCE}</Secondary.Xs>
  </View>
);

function StayPrice({ rate, numNights, showFees }: Pick<Props, 'rate' | 'numNights' | 'showFees'>) {
  const { usdAmounts } = rate.priceDetails;
  // Points can't pay what the property charges.
  const points = isPostPaidRate(rate) ? undefined : getDisplayPoints(rate.priceDetails, showFees);
  const ownCurrency = getHotelTotalCost(rate);
  return (
    <>
      {usdAmounts.totalPublic ? <UsualPrice>{toCurrencyString(usdAmounts.totalPublic)}</UsualPrice> : null}
      <Strong.Sm tabular>{toCurrencyString(getDisplayAmount(usdAmounts, showFees))}</Strong.Sm>
      <Secondary.Xs>{numNights === 1 ? 'for 1 night' : `for ${numNights} nights`}</Secondary.Xs>
      {points !== undefined && <Secondary.Xs tabular>{formatPoints(points)}</Secondary.Xs>}
      {ownCurrency.isForeignCurrency && (
        <Secondary.Xs tabular>
          {toCurrencyString(ownCurrency.total, { currency: ownCurrency.currencyCode })}
        </Secondary.Xs>
      )}
    </>
  );
}

/** One price of a room, with its terms. */
export function RateCard({ roomName, rate, numNights, checkInDate, showFees, promo, replacedTotal, onChoose }: Props) {
  const timeline = useRef<SheetHandle>(null);
  const column = useTextColumn();
  const { usdAmounts } = rate.priceDetails;
  const now = useTimestamp({ every: MINUTE_MS });
  const { refundable, refundText, refundDate, refundIconToken } = getRefundabilityInfo(rate, now);
  const isRefundable = refundable !== 'non';
  const refundColor = isRefundable ? 'validation/foreground/content/success' : 'validation/foreground/content/warning';
  const title = promo?.rateNameOverride || formatRateTitle(rate, now);
  const priceDiff = replacedTotal === undefined ? undefined : (usdAmounts.total ?? 0) - replacedTotal;
  const price =
    priceDiff === undefined
      ? toCurrencyString(getDisplayAmount(usdAmounts, showFees))
      : `${formatPriceDiff(priceDiff)} ${flightChangeStrings.TOTAL_DIFFERENCE.toLowerCase()}`;
  const policy = refundDate ? `${refundText} before ${refundDate.replace(/ (?=\d)/, '\u00A0')}` : refundText;
  return (
    <View style={styles.card} role="group" aria-label={title}>
      <View style={[column, styles.info]}>
        <Strong.Xxs>{title}</Strong.Xxs>
        <PressTarget
          role="button"
          accessibilityLabel={`${policy}, ${title}, ${roomName}`}
          accessibilityHint="Shows the cancellation policy"
          onPress={() => timeline.current?.open()}
          style={styles.refund}
        >
          <Icon token={refundIconToken} size="content-xs" color={refundColor} />
          <Body.Sm color={refundColor} style={[styles.shrink, styles.link]}>
            {policy}
          </Body.Sm>
        </PressTarget>
        {showFees && <Secondary.Xs>{getPaymentNote(rate)}</Secondary.Xs>}
        {promo?.rateDescription && <Secondary.Xs>{promo.rateDescription}</Secondary.Xs>}
        {promo?.rateCondition && <Secondary.Xs>{promo.rateCondition}</Secondary.Xs>}
        {isDvraRate(rate) && <DvraBenefitsPill benefits={rate.dvraBenefits} />}
        {rate.roomsLeft !== undefined && (
          <Label.Sm color="validation/foreground/content/warning">
            {rate.roomsLeft === 1 ? 'Only 1 room left' : `Only ${rate.roomsLeft} rooms left`}
          </Label.Sm>
        )}
      </View>
      <View style={styles.price}>
        {priceDiff === undefined ? (
          <StayPrice rate={rate} numNights={numNights} showFees={showFees} />
        ) : (
          <HotelPriceDifference priceDiff={priceDiff} />
        )}
        <Button
          content="Choose"
          accessibilityLabel={`Choose ${title}, ${price}, ${roomName}`}
          size="small"
          onPress={() => onChoose(rate)}
          style={styles.choose}
        />
      </View>
      <CancellationTimelineSheet ref={timeline} rate={rate} checkInDate={checkInDate} />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', gap: 12, paddingVertical: 16 },
  info: { alignItems: 'flex-start', gap: 4 },
  refund: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 24 },
  price: { alignItems: 'flex-end', flexShrink: 0, marginLeft: 'auto' },
  choose: { alignSelf: 'flex-end', marginTop: 8 },
  pill: { flexDirection: 'row', alignItems: 'center', gap: 5, minHeight: 24 },
  shrink: { flexShrink: 1 },
  link: { textDecorationLine: 'underline' },
  benefits: { gap: 4, width: '100%' },
  benefit: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  bullet: { width: 4, height: 4, marginTop: 8, borderRadius: 2 },
});
