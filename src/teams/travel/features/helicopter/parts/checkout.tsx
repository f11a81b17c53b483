import { CurrencyCode } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { pluralizeUnit } from '@core/services/text/words';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { CoreImage } from '@kit/images/CoreImage';
import { ValueLine } from '@kit/screen/rows';
import { TotalLine } from '@kit/screen/TotalLine';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Card } from '@kit/surfaces/cards/Card';
import { useIsWidestText } from '@kit/typography/larger-text';
import { formatAmount, formatPoints } from '@travel/amounts';
import type { BladeFlight } from '@travel/blade/types';
import { View } from 'react-native';
import { getCreditKey, getCreditTypeName } from '../../travel-checkout/rules';
import { useTravelCreditsContext } from '../../travel-checkout/TravelCreditsProvider';
import type { useTravelPayment } from '../../travel-checkout/use-travel-payment';
import { useBladeContent } from '../content';
import type { BladeOrderPrice } from '../order';
import { getFlightDay, getFlightTimes, type Leg, Stations } from './flight';

const COVER = 56;

function Cover() {
  const { helicopterUrl, isLoading } = useBladeContent();
  if (isLoading) return <Skeleton width={COVER} height={COVER} borderRadius={12} />;
  if (!helicopterUrl) return null;
  const style = { width: COVER, height: COVER, borderRadius: 12 };
  return <CoreImage source={{ uri: helicopterUrl }} style={style} alt="" />;
}

const Meta = ({ icon, text }: { icon: IconToken; text: string }) => {
  const styles = useThemedStyles(themedStyles);
  return (
    <View style={styles.metaItem}>
      <Icon token={icon} size="content-xs" color={SECONDARY_COLOR} />
      <Secondary.Sm style={{ flexShrink: 1 }}>{text}</Secondary.Sm>
    </View>
  );
};

interface SummaryProps {
  flight: Leg & Pick<Partial<BladeFlight>, 'aircraft' | 'originStationAddress'>;
  fareName?: string;
  /** 0 when a booking doesn't say. */
  passengers: number;
}

/** The flight that is being booked. */
export function BladeFlightSummaryCard({ flight, fareName, passengers }: SummaryProps) {
  const styles = useThemedStyles(themedStyles);
  return (
    <View style={styles.summary}>
      <View style={styles.top}>
        {!useIsWidestText() && <Cover />}
        <View style={styles.fill}>
          <Strong.Xs tabular>{getFlightTimes(flight)}</Strong.Xs>
          <Secondary.Sm>{getFlightDay(flight, 'dddd, MMMM D, YYYY')}</Secondary.Sm>
        </View>
      </View>
      <View style={styles.meta}>
        {fareName && <Meta icon="ticket-regular" text={`${fareName} fare`} />}
        {passengers > 0 && (
          <Meta
            icon="users-regular"
            text={pluralizeUnit({ count: passengers, singularUnitName: 'passenger', showCount: true })}
          />
        )}
        {flight.aircraft && <Meta icon="helicopter-regular" text={flight.aircraft} />}
      </View>
      <Stations leg={flight} />
      {flight.originStationAddress && (
        <View>
          <Secondary.Xs>Check in 30 minutes early at</Secondary.Xs>
          <Strong.Xxs>{flight.originStationAddress}</Strong.Xxs>
        </View>
      )}
    </View>
  );
}

interface PaymentProps {
  price: BladeOrderPrice;
  payment: ReturnType<typeof useTravelPayment>;
  passengers: number;
}

/** What the order costs, and what pays for it. */
export function BladeCheckoutPaymentSummary({ price, payment, passengers }: PaymentProps) {
  const { isLoading } = useTravelCreditsContext();
  const { seats, upgrades, credits } = price;
  const { points, pointsValue, due } = payment;
  return (
    <Card layout="dense" shadowMode="xSmallBottom">
      <View>
        <ValueLine label={passengers > 1 ? `${passengers} seats` : 'Seat'} value={formatAmount(seats)} />
        {upgrades > 0 && <ValueLine label="Add-ons" value={formatAmount(upgrades)} />}
        {isLoading && (
          <ValueLine label={<Skeleton width={96} height={14} />} value={<Skeleton width={56} height={14} />} />
        )}
        {credits.map((credit) => (
          <ValueLine
            key={getCreditKey(credit)}
            label={getCreditTypeName(credit.type)}
            value={`-${toCurrencyString(credit.amount ?? 0, { currency: CurrencyCode.USD })}`}
          />
        ))}
        {points > 0 && <ValueLine label={formatPoints(points)} value={`-${formatAmount(pointsValue)}`} />}
        <TotalLine label="Due now" value={formatAmount(due)} />
      </View>
    </Card>
  );
}

const themedStyles = createThemedStyleSheet({
  fill: { flex: 1 },
  summary: { gap: 14, padding: 16, borderRadius: 16, backgroundColor: 'theme:element/background/container' },
  top: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingBottom: 14,
    borderBottomWidth: 1,
    borderBottomColor: 'theme:element/foreground/contour/divider',
  },
  meta: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 6 },
  metaItem: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
