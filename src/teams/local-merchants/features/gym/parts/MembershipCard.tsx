import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { View } from 'react-native';

interface Props {
  title: string;
  description: string;
  price: string;
  priceLabel: string;
  commitment: string;
  isSelected?: boolean;
  onSelect: () => void;
}

/** A plan to choose. */
export function MembershipCard({ title, description, price, priceLabel, commitment, isSelected, onSelect }: Props) {
  const styles = useThemedStyles(sheet);
  return (
    <PressTarget
      role="button"
      aria-pressed={isSelected || undefined}
      onPress={onSelect}
      style={[styles.card, isSelected && styles.selected]}
      pressedStyle={{ opacity: 0.7 }}
    >
      <Box gap="between-2xs" style={styles.info}>
        <Strong.Xs>{title}</Strong.Xs>
        <Secondary.Sm>{description}</Secondary.Sm>
      </Box>
      <View style={styles.priceRow}>
        <View style={styles.price}>
          <Strong.Md tabular>{price}</Strong.Md>
          <Secondary.Sm>{priceLabel}</Secondary.Sm>
        </View>
        {isSelected ? <Icon token="check-circle-fill" size="content-md" /> : <Secondary.Sm>{commitment}</Secondary.Sm>}
      </View>
    </PressTarget>
  );
}

const sheet = createThemedStyleSheet(
  {
    card: {
      gap: 12,
      padding: 16,
      borderRadius: 16,
      borderWidth: 1,
      borderColor: 'theme:element/foreground/contour/outline-alternate',
      backgroundColor: 'theme:element/background/surface',
    },
    selected: { borderColor: 'theme:element/foreground/content/on-surface' },
    info: { maxWidth: 900 },
    priceRow: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12 },
    price: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 6 },
  },
  { context: 'neighborhood' },
);
