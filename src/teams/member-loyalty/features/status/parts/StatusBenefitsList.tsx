import { BenefitBlock, BenefitThumbnail } from '@app/shared/loyalty/BenefitBlock';
import type { StatusBenefitRecord } from '@core/services/content/records';
import { Badge } from '@kit/controls/badges/Badge';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Label } from '@kit/typography/families';
import { useWordsWidth } from '@kit/typography/larger-text';
import { StyleSheet, View } from 'react-native';

interface Props {
  benefits: StatusBenefitRecord[];
  onBenefitPress: (benefit: StatusBenefitRecord) => void;
}

export function StatusBenefitsList({ benefits, onBenefitPress }: Props) {
  return (
    <Box gap="between-md">
      {benefits.map((benefit) => (
        <BenefitBlock
          key={benefit.id}
          title={benefit.benefitName}
          icon={benefit.icon?.url}
          onPress={() => onBenefitPress(benefit)}
        />
      ))}
    </Box>
  );
}

/** The same benefits as tiles, two to a row. */
export function StatusBenefitsGrid({ benefits, onBenefitPress }: Props) {
  const styles = useThemedStyles(sheet);
  return (
    <Box flexDirection="row" flexWrap="wrap" gap="between-md">
      {benefits.map((benefit) => (
        <StatusBenefitItem key={benefit.id} benefit={benefit} onPress={() => onBenefitPress(benefit)} />
      ))}
      {benefits.length % 2 === 1 && <View style={styles.cell} />}
    </Box>
  );
}

function StatusBenefitItem({ benefit, onPress }: { benefit: StatusBenefitRecord; onPress: () => void }) {
  const styles = useThemedStyles(sheet);
  return (
    <PressTarget
      onPress={onPress}
      style={[styles.cell, styles.tile, { minWidth: useWordsWidth() }]}
      pressedStyle={styles.pressed}
    >
      <BenefitThumbnail url={benefit.icon?.url} />
      <Label.Md style={styles.name}>{benefit.benefitName}</Label.Md>
      {benefit.showNewBadge && <Badge content="New" color="status" size="XS" shape="rounded" style={styles.newBadge} />}
    </PressTarget>
  );
}

const sheet = createThemedStyleSheet({
  cell: { flexGrow: 1, flexBasis: '40%' },
  tile: {
    alignItems: 'center',
    gap: 12,
    padding: 16,
    borderRadius: 'radius:radius-lg',
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/surface',
  },
  pressed: { opacity: 0.7 },
  name: { textAlign: 'center' },
  newBadge: { position: 'absolute', top: 8, right: 8 },
});
