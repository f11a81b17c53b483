import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { asDollars } from '@core/services/format/money';
import { Button } from '@kit/controls/buttons/Button';
import { CoreImage } from '@kit/images/CoreImage';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { useCardWidth } from '@kit/layout/use-card-width';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { formatAmount, formatPoints } from '@travel/amounts';
import {
  computeBladeFarePointsEquivalent,
  getBladeFareSelectButtonAriaLabel,
  isBladeFareFull,
} from '@travel/blade/fares';
import type { BladeFareClass, BladeFlight } from '@travel/blade/types';
import type { Ref } from 'react';
import { View } from 'react-native';
import { useBladeContent } from '../content';
import { FarePolicyBullet } from './booking-details';
import { BladeFlightSnippet } from './flight';

interface CardProps {
  fare: BladeFareClass;
  flight: BladeFlight;
  passengers: number;
  onSelect: () => void;
}

function BladeFareClassCard({ fare, flight, passengers, onSelect }: CardProps) {
  const styles = useThemedStyles(themedStyles);
  const { logoUrl } = useBladeContent();
  const width = useCardWidth(280);
  const total = asDollars((flight.pricePerSeat + (fare.priceIncrementPerSeat ?? 0)) * passengers);
  const points = computeBladeFarePointsEquivalent(fare, flight.pointsPerSeat, passengers);
  const isFull = isBladeFareFull(fare, passengers);
  const label = getBladeFareSelectButtonAriaLabel(fare, passengers);
  return (
    <View style={[styles.card, { width }]}>
      <View style={styles.header}>
        <Strong.Sm style={styles.fill}>{fare.name}</Strong.Sm>
        {logoUrl && <CoreImage source={{ uri: logoUrl }} style={styles.logo} alt="" />}
      </View>
      <View style={styles.policies}>
        {fare.policies?.map((policy) => (
          <FarePolicyBullet key={policy}>{policy}</FarePolicyBullet>
        ))}
      </View>
      <View style={styles.foot}>
        <View accessible style={styles.total}>
          <Secondary.Sm>{passengers > 1 ? `Total for ${passengers}` : 'Total'}</Secondary.Sm>
          <View style={styles.amounts}>
            <Strong.Xs tabular>{formatAmount(total)}</Strong.Xs>
            {points !== undefined && <Secondary.Xs tabular>or {formatPoints(points)}</Secondary.Xs>}
          </View>
        </View>
        {isFull && <Secondary.Xs>{label}</Secondary.Xs>}
        <Button
          content={isFull ? 'Unavailable' : 'Select'}
          accessibilityLabel={label}
          behavior="fill"
          color="context"
          isDisabled={isFull}
          onPress={onSelect}
        />
      </View>
    </View>
  );
}

interface Props {
  ref: Ref<SheetHandle>;
  selection?: { flight: BladeFlight; fares: BladeFareClass[] };
  passengers: number;
  onSelect: (flight: BladeFlight, fare: BladeFareClass) => void;
  onClose: () => void;
}

/** The fares of the flight that was picked. */
export const BladeFareClassSheet = ({ ref, selection, passengers, onSelect, onClose }: Props) => (
  <SheetPartial
    ref={ref}
    accessibilityLabel="Choose a fare"
    head={<SheetCloseToolBar title="Choose a fare" onClose={onClose} />}
  >
    {selection && (
      <Box gap="between-lg">
        <BladeFlightSnippet leg={selection.flight} />
        <HorizontalScroller contentContainerStyle={{ gap: 12 }}>
          {selection.fares.map((fare) => (
            <BladeFareClassCard
              key={fare.id}
              fare={fare}
              flight={selection.flight}
              passengers={passengers}
              onSelect={() => onSelect(selection.flight, fare)}
            />
          ))}
        </HorizontalScroller>
      </Box>
    )}
  </SheetPartial>
);

const themedStyles = createThemedStyleSheet({
  fill: { flex: 1 },
  card: {
    gap: 12,
    padding: 16,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/surface',
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  logo: { width: 28, height: 28, borderRadius: 8 },
  policies: { flexGrow: 1, gap: 6 },
  foot: { gap: 10, paddingTop: 12, borderTopWidth: 1, borderTopColor: 'theme:element/foreground/contour/divider' },
  total: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12 },
  amounts: { alignItems: 'flex-end', marginLeft: 'auto' },
});
