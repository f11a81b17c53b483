/*
 * Draws one direction of a flight, as a pressable result card or as a row of an order. Both go
 * through SliceRow, which takes its texts from a formatted slice; the order row formats the raw
 * slice first, while the card expects it done. The card adds a price and an optional footer
 * supplied by the caller. The exported card is wrapped in an error boundary, so one that fails to
 * draw is replaced by a fallback of the same width and border.
 */
import { withErrorBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Shadow } from '@kit/shadows/Shadow';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { BETWEEN, PADDING } from '@kit/tokens/sizes';
import { useTextScale } from '@kit/typography/text-scale';
import { useTextColumn } from '@kit/typography/use-text-column';
import { joinTimes } from '@travel/dates';
import { getCarriersForCheckout } from '@travel/flights/checkout/carriers';
import { extractSliceInfo, getNumStopsText, getStringFromDuration } from '@travel/flights/slice-texts';
import { type FormattedSlice, formatSliceData } from '@travel/flights/slices';
import type { Slice } from '@travel/flights/types';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { CarrierImage } from '../../../parts/CarrierImage';

interface SliceProps {
  slice: FormattedSlice;
  logoUrl?: string;
  /** Also names the day, the flights and the fare, for an order. */
  isInOrder?: boolean;
}

/** One direction of travel: times, route and airline. */
export function SliceRow({ slice, logoUrl, isInOrder = false }: SliceProps) {
  const styles = useThemedStyles(themedStyles);
  const column = useTextColumn();
  // Widens the route's limit along with the text: at a scale of 1.5 the 190 becomes 285, leaving
  // room for the larger codes and duration.
  const textScale = useTextScale();
  const info = extractSliceInfo(slice);
  return (
    <View style={[column, styles.slice]}>
      <View style={styles.carrier}>
        <CarrierImage url={logoUrl} width={16} height={16} />
        <Secondary.Xs style={styles.shrink}>
          {isInOrder
            ? [info.departureDate, ...getCarriersForCheckout(slice).map(({ label }) => label), slice.fareBrandName]
                .filter(Boolean)
                .join(' • ')
            : info.carrierName}
        </Secondary.Xs>
      </View>
      <View style={styles.times}>
        <Strong.Xs tabular>{joinTimes(info.departureTimeCaps, info.arrivalTimeCaps)}</Strong.Xs>
        {info.additionalDays && (
          <Secondary.Xs style={styles.days} aria-label={`Arrives on another day, ${info.additionalDays}`}>
            {info.additionalDays}
          </Secondary.Xs>
        )}
      </View>
      <View style={[styles.route, { maxWidth: 190 * textScale }]}>
        <Secondary.Xs>{info.originIataCode}</Secondary.Xs>
        <View style={styles.line} />
        <Secondary.Xs style={styles.duration}>{getStringFromDuration(slice.duration)}</Secondary.Xs>
        <View style={styles.line} />
        <Secondary.Xs>{info.destinationIataCode}</Secondary.Xs>
      </View>
      <Secondary.Xs
        numberOfLines={1}
        color={slice.numberOfStops ? SECONDARY_COLOR : 'action/foreground/content/context'}
      >
        {getNumStopsText({ slice, showTransitStops: true })}
      </Secondary.Xs>
    </View>
  );
}

/** One direction of an order's flights, as a row of a group. */
export const OrderedSliceRow = ({ slice }: { slice: Slice }) => (
  <Box py="padding-xl" flexDirection="row">
    <SliceRow isInOrder slice={formatSliceData(slice)} logoUrl={slice.segments[0]?.marketingCarrier?.logoSymbolUrl} />
  </Box>
);

interface Props {
  slice: FormattedSlice;
  logoUrl?: string;
  /**
   * A node rather than an amount, so the caller decides what stands there, also for a guest.
   */
  price: ReactNode;
  /** What the fare is called and what marks it, along the card's foot. */
  footer?: ReactNode;
  onPress: () => void;
}

/**
 * Times and price share a row that wraps when they don't fit side by side. The price's limit grows
 * with the text, from 108 to 162 at a scale of 1.5, and its automatic left margin keeps it at the
 * right edge even on a line of its own. Without a footer the strip is left out, so no empty band
 * or divider remains.
 */
function Card({ slice, logoUrl, price, footer, onPress }: Props) {
  const styles = useThemedStyles(themedStyles);
  const textScale = useTextScale();
  return (
    <View style={styles.wrapper}>
      <PressTarget role="button" onPress={onPress} style={styles.card} pressedStyle={styles.pressed}>
        <View style={styles.top}>
          <SliceRow slice={slice} logoUrl={logoUrl} />
          <View style={[styles.price, { maxWidth: 108 * textScale }]}>{price}</View>
        </View>
        {footer && <View style={styles.strip}>{footer}</View>}
      </PressTarget>
    </View>
  );
}

/** Stands in for a card that couldn't be drawn; its boundary has reported why. */
export function FlightCardFallback() {
  // Takes nothing from the failed card, whose data may be what broke it, and can't be pressed.
  const styles = useThemedStyles(themedStyles);
  return (
    <View style={styles.wrapper}>
      <Shadow mode="smallBottom" borderRadius="radius-lg">
        <View style={[styles.card, styles.failed]}>
          <Secondary.Sm>Oops something went wrong!</Secondary.Sm>
        </View>
      </Shadow>
    </View>
  );
}

/** One result. Signed out it shows no price. */
export const FlightCard = withErrorBoundary(Card, FlightCardFallback);

/**
 * Colors are given by theme name, so components read these styles through useThemedStyles. The
 * card hides its overflow because the footer strip has its own background, which would otherwise
 * cover the rounded lower corners. In the route, the two lines take up the free space, at most 110
 * each, while the duration between them doesn't shrink.
 */
const themedStyles = createThemedStyleSheet({
  wrapper: { width: '100%', maxWidth: 560, alignSelf: 'center', paddingHorizontal: 20 },
  card: {
    borderWidth: 1,
    borderColor: 'theme:element/foreground/contour/divider',
    borderRadius: 16,
    overflow: 'hidden',
    backgroundColor: 'theme:element/background/surface',
  },
  pressed: { opacity: 0.8 },
  failed: { padding: 16 },
  top: { flexDirection: 'row', flexWrap: 'wrap', gap: 12, padding: 16 },
  price: { marginLeft: 'auto', justifyContent: 'center', alignItems: 'flex-end', gap: 4 },
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 28,
    paddingHorizontal: PADDING['padding-3xl'],
    paddingVertical: 4,
    backgroundColor: 'theme:element/background/container-low',
    borderTopWidth: 1,
    borderTopColor: 'theme:element/foreground/contour/divider',
  },
  slice: { gap: 4 },
  carrier: { flexDirection: 'row', alignItems: 'center', gap: BETWEEN['between-2xs'], marginLeft: -4 },
  shrink: { flexShrink: 1 },
  times: { flexDirection: 'row', flexWrap: 'wrap', gap: 4 },
  days: { lineHeight: 14 },
  route: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
  duration: { flexShrink: 0 },
  line: { flex: 1, maxWidth: 110, height: 1, backgroundColor: 'theme:element/foreground/contour/outline' },
});
