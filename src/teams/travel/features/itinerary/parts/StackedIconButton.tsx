import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';

interface Props {
  icon: IconToken;
  label: string;
  accessibilityHint?: string;
  isBusy?: boolean;
  onPress: () => void;
}

/** An icon over its label. In a row, each takes an equal share. */
export const StackedIconButton = ({ icon, label, isBusy, ...press }: Props) => (
  <PressTarget
    {...press}
    role="button"
    aria-label={label}
    isBusy={isBusy}
    style={[styles.button, isBusy && styles.busy]}
    pressedStyle={styles.pressed}
  >
    <Box bg="action/background/context-container" radius="radius-max" p="padding-3xl">
      <Icon token={icon} size="content-sm" color="action/foreground/content/context" />
    </Box>
    <Label.Sm maxFontSizeMultiplier={1.4} style={styles.label}>
      {label}
    </Label.Sm>
  </PressTarget>
);

const styles = StyleSheet.create({
  button: { flex: 1, alignItems: 'center', gap: 6 },
  label: { textAlign: 'center' },
  pressed: { opacity: 0.7 },
  busy: { opacity: 0.5 },
});
