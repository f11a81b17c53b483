import { getHighestOptionForPoints, MIN_POINTS } from '@app/teams/payments/features/pay-with-points/rules';
import { useRentCreditConversion } from '@app/teams/payments/features/pay-with-points/use-housing-pay-with-points';
import { RENT_CREDIT_QUERY } from '@core/features/rent-credits/content';
import { useContentQuery } from '@core/services/content/use-content-query';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Row } from '@kit/layout/Row';
import { Secondary, Strong } from '@kit/screen/text';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { StyleSheet } from 'react-native';

interface TileProps {
  points: number;
  isSelected: boolean;
  onPress: () => void;
}

/** A round number of points and what it is worth. */
export function SuggestionTile({ points, isSelected, onPress }: TileProps) {
  const styles = useThemedStyles(sheet);
  const { pointsValue } = useRentCreditConversion(0, points);
  return (
    <PressTarget
      role="radio"
      aria-checked={isSelected}
      onPress={onPress}
      style={[styles.tile, isSelected && styles.selected]}
      pressedStyle={styles.pressed}
    >
      <Strong.Xxs tabular>{formatNumber(points)}</Strong.Xxs>
      <Secondary.Xs tabular>{pointsValue > 0 ? toCurrencyString(pointsValue) : ' '}</Secondary.Xs>
    </PressTarget>
  );
}

interface Props {
  availablePoints: number;
  /** More than these would exceed the payment. */
  mostPoints: number;
  selected: number;
  onSelect: (points: number) => void;
}

/** Suggestions that the member can afford. */
export default function RentCreditOptions({ availablePoints, mostPoints, selected, onSelect }: Props) {
  const { data } = useContentQuery(RENT_CREDIT_QUERY, { useCache: true });
  const options = data?.rentCredit?.options;
  const highest = getHighestOptionForPoints(availablePoints, options) ?? options?.[0];
  const points = highest ? [highest.min, highest.mid, highest.max] : [];
  const usable = points.filter((amount) => amount >= MIN_POINTS && amount <= Math.min(availablePoints, mostPoints));
  if (usable.length === 0) return null;
  return (
    <Row role="radiogroup" aria-label="Suggested points" style={plain.row}>
      {usable.map((amount) => (
        <SuggestionTile
          key={amount}
          points={amount}
          isSelected={selected === amount}
          onPress={() => onSelect(amount)}
        />
      ))}
    </Row>
  );
}

const plain = StyleSheet.create({ row: { gap: 8, flexWrap: 'wrap' } });

const sheet = createThemedStyleSheet({
  tile: {
    flexGrow: 1,
    minHeight: 56,
    paddingHorizontal: 12,
    paddingVertical: 8,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 'radius:radius-md',
    borderWidth: 'stroke:stroke-sm',
    borderColor: 'theme:element/foreground/contour/outline',
  },
  selected: { borderColor: 'theme:visual/accent/accent-primary' },
  pressed: { opacity: 0.7 },
});
