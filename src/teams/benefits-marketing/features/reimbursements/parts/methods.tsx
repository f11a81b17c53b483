import { Badge } from '@kit/controls/badges/Badge';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Radio } from '@kit/controls/selection/Radio';
import { Row } from '@kit/layout/Row';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { useTextColumn } from '@kit/typography/use-text-column';
import { View } from 'react-native';
import { ConsentLoaded } from '../../health-accounts/parts/ConsentLoaded';

interface MethodCardProps {
  title: string;
  subtitle: string;
  isSelected: boolean;
  isDisabled?: boolean;
  onPress: () => void;
}

export function MethodCard({ title, subtitle, isSelected, isDisabled = false, onPress }: MethodCardProps) {
  const styles = useThemedStyles(sheet);
  return (
    <PressTarget
      role="radio"
      aria-checked={isSelected}
      accessibilityLabel={`${title}. ${subtitle}`}
      isDisabled={isDisabled}
      onPress={onPress}
      style={[styles.card, isSelected && styles.selected, isDisabled && { opacity: 0.5 }]}
    >
      <Box flex={1} gap="between-xs">
        <Strong.Xs>{title}</Strong.Xs>
        <Secondary.Sm>{subtitle}</Secondary.Sm>
      </Box>
      <Radio isSelected={isSelected} removePadding />
    </PressTarget>
  );
}

export function ReimbursementMethodDivider({ text }: { text: string }) {
  const styles = useThemedStyles(sheet);
  return (
    <Row role="none" style={styles.divider}>
      <View style={styles.line} />
      <Secondary.Sm style={{ flexShrink: 1 }}>{text}</Secondary.Sm>
      <View style={styles.line} />
    </Row>
  );
}

interface AutoReimbursementToggleProps {
  isEnabled: boolean;
  isDisabled: boolean;
  /** Asks before anything changes. */
  onPress: () => void;
}

export function AutoReimbursementToggle({ isEnabled, isDisabled, onPress }: AutoReimbursementToggleProps) {
  const styles = useThemedStyles(sheet);
  return (
    <ConsentLoaded title="Auto reimbursement">
      <PressTarget
        role="switch"
        aria-checked={isEnabled}
        accessibilityLabel="Auto reimbursement"
        isDisabled={isDisabled}
        onPress={onPress}
        style={[styles.toggle, isDisabled && { opacity: 0.6 }]}
      >
        <View style={{ ...useTextColumn(), gap: 6 }}>
          <Strong.Xs>Auto reimbursement</Strong.Xs>
          <Secondary.Sm>Use this method for future eligible purchases</Secondary.Sm>
        </View>
        <Badge content={isEnabled ? 'On' : 'Off'} color={isEnabled ? 'success' : 'secondary'} size="small" />
      </PressTarget>
    </ConsentLoaded>
  );
}

const sheet = createThemedStyleSheet({
  toggle: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 12,
    padding: 16,
    borderRadius: 'lg',
    backgroundColor: 'theme:element/background/container',
  },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    padding: 16,
    borderRadius: 'lg',
    borderWidth: 'stroke:stroke-lg',
    borderColor: 'theme:element/foreground/contour/outline-alternate',
    backgroundColor: 'theme:element/background/surface',
  },
  selected: { borderColor: 'theme:action/foreground/contour/outline-primary' },
  divider: { gap: 6 },
  line: {
    flex: 1,
    height: 'stroke:stroke-sm',
    backgroundColor: 'theme:element/foreground/contour/outline-alternate',
  },
});
