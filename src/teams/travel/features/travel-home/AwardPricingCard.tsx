/*
 * Renders a flight suggestion as a card with its price in points, or as a notice that no award
 * seats are left. `AwardPricingCard` picks the variant by whether the suggestion has an award
 * price, and both variants fill the same `Layout`. The priced one works out the member's transfer
 * bonus for the airline, derives the displayed price from it, and starts a flight search when
 * pressed.
 */
import { formatNumber } from '@core/services/format/shared-formatters';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { CoreImage } from '@kit/images/CoreImage';
import { useCardWidth } from '@kit/layout/use-card-width';
import { Secondary, Strong, UsualPrice } from '@kit/screen/text';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { useTextColumn } from '@kit/typography/use-text-column';
import { formatAmount } from '@travel/amounts';
import {
  type AwardPricing,
  type AwardSuggestion,
  getAwardBonus,
  getRoundedAwardPricing,
  getTransferTerms,
} from '@travel/flights/award-pricing';
import { getNumStopsText } from '@travel/flights/slice-texts';
import type { ReactNode } from 'react';
import { View } from 'react-native';

/** Leaves the price clear of the next card and of the arrow for a mouse. */
export const AWARD_CARD_WIDTH = 300;

/**
 * Taken from the origin but used for the destination as well, so both ends of a suggestion need
 * the same shape.
 */
type End = AwardSuggestion['origin'];

interface Props {
  suggestion: AwardSuggestion;
  awardPricing?: AwardPricing;
  navigateToFlightSearch: (origin: End, destination: End) => void;
}

/**
 * Returns a fragment, so the caller supplies the box around it: a pressable one for a priced
 * suggestion, a plain view for a sold-out one. `price` is optional because the latter has none.
 */
function Layout({
  suggestion,
  note,
  price,
  footer,
}: {
  suggestion: AwardSuggestion;
  note: string;
  price?: ReactNode;
  footer: ReactNode;
}) {
  const styles = useThemedStyles(themedStyles);
  const column = useTextColumn();
  const { origin, destination } = suggestion;
  return (
    <>
      <View style={styles.header}>
        <CoreImage source={{ uri: destination.imageUrl ?? '' }} style={styles.image} alt="" />
        <View style={[column, styles.main]}>
          <Strong.Xs>{destination.city}</Strong.Xs>
          <Secondary.Xs>
            {origin.iataCode} to {destination.iataCode}
          </Secondary.Xs>
          <Secondary.Xs>{note}</Secondary.Xs>
        </View>
        <View style={styles.price}>{price}</View>
      </View>
      <View style={styles.footer}>{footer}</View>
    </>
  );
}

function AwardPricingAvailableCard({ suggestion, awardPricing, navigateToFlightSearch }: Props) {
  const styles = useThemedStyles(themedStyles);
  const width = useCardWidth(AWARD_CARD_WIDTH);
  const { origin, destination, awardPrice, airline, numberOfStops } = suggestion;
  const airlineCode = airline?.iataCode ?? '';
  // The bonus has to be known before the price, which is computed from it. `showDiscount` then
  // governs two places together: the usual price above the points and the footer that explains the
  // bonus. Without it the footer says "One way, per traveler".
  const bonus = getAwardBonus(awardPricing, airlineCode);
  const price = getRoundedAwardPricing(awardPrice?.pointsCost, bonus, getTransferTerms(awardPricing, airlineCode));
  // Renders nothing if no price can be worked out. The hooks have to stay above this return, since
  // React needs them to run in the same order at each render.
  if (!price) return null;
  const points = `${formatNumber(price.priceToDisplay)} pts`;
  return (
    <PressTarget
      role="button"
      onPress={() => navigateToFlightSearch(origin, destination)}
      style={[styles.card, { width }]}
      pressedStyle={styles.pressed}
    >
      <Layout
        suggestion={suggestion}
        note={[airline?.name, numberOfStops !== undefined && getNumStopsText({ numberOfStops })]
          .filter(Boolean)
          .join(' • ')}
        price={
          <>
            {price.showDiscount && <UsualPrice>{formatNumber(price.roundedBasePrice)}</UsualPrice>}
            <Strong.Xs tabular color="action/foreground/content/context">
              {points}
            </Strong.Xs>
            {awardPrice?.cashAmount !== undefined && (
              <Secondary.Xs tabular>+ {formatAmount(awardPrice.cashAmount, awardPrice.cashCurrency)}</Secondary.Xs>
            )}
          </>
        }
        footer={
          <Secondary.Xs>
            {price.showDiscount ? `Includes your ${bonus}% transfer bonus` : 'One way, per traveler'}
          </Secondary.Xs>
        }
      />
    </PressTarget>
  );
}

/**
 * Has no press handler, so a sold-out suggestion doesn't lead to a search.
 */
function AwardPricingSoldOutCard({ suggestion }: Pick<Props, 'suggestion'>) {
  const styles = useThemedStyles(themedStyles);
  const width = useCardWidth(AWARD_CARD_WIDTH);
  return (
    <View style={[styles.card, { width }]}>
      <Layout
        suggestion={suggestion}
        note="No award seats left"
        footer={<Secondary.Xs>Try another date or cabin.</Secondary.Xs>}
      />
    </View>
  );
}

/**
 * Looks only at the award price of the suggestion. One that has it but yields no displayable price
 * leaves an empty place, not the sold-out card.
 */
export const AwardPricingCard = (props: Props) =>
  props.suggestion.awardPrice ? (
    <AwardPricingAvailableCard {...props} />
  ) : (
    <AwardPricingSoldOutCard suggestion={props.suggestion} />
  );

/**
 * Defined below the components that use it, which works because they read it when they render,
 * after the module has loaded. In the header, wrapping lets a wide price move to its own line,
 * where the automatic left margin keeps it at the right edge. Its `flexGrow` takes up spare
 * height, so the footer stays at the bottom of a stretched card.
 */
const themedStyles = createThemedStyleSheet({
  card: {
    overflow: 'hidden',
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/surface',
  },
  pressed: { opacity: 0.8 },
  header: { flexDirection: 'row', flexWrap: 'wrap', flexGrow: 1, gap: 10, padding: 14 },
  image: { width: 40, height: 40, borderRadius: 10 },
  main: { gap: 1 },
  price: { alignItems: 'flex-end', gap: 1, marginLeft: 'auto' },
  footer: { paddingVertical: 8, paddingHorizontal: 14, backgroundColor: 'theme:element/background/container-low' },
});
