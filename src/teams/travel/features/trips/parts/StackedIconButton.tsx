import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Label } from '@kit/typography/families';
import { View } from 'react-native';

interface Props {
  icon: IconToken;
  label: string;
  accessibilityHint?: string;
  isDisabled?: boolean;
  onPress: () => void;
}

/** An icon above its label. It takes an equal share of the row of actions on a trip's page. */
export function StackedIconButton({ icon, label, accessibilityHint, isDisabled = false, onPress }: Props) {
  const styles = useThemedStyles(themedStyles);
  return (
    <PressTarget
      role="button"
      aria-label={label}
      accessibilityHint={accessibilityHint}
      isDisabled={isDisabled}
      onPress={onPress}
      style={[styles.button, isDisabled && styles.disabled]}
      pressedStyle={styles.pressed}
    >
      <View style={styles.circle}>
        <Icon token={icon} size="content-sm" color="action/foreground/content/context" />
      </View>
      <Label.Xs maxFontSizeMultiplier={1.5} style={styles.label}>
        {label}
      </Label.Xs>
    </PressTarget>
  );
}

const themedStyles = createThemedStyleSheet({
  button: { flex: 1, alignItems: 'center', gap: 6, minHeight: 44 },
  circle: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: 'theme:action/background/context-container',
  },
  label: { textAlign: 'center' },
  pressed: { opacity: 0.7 },
  disabled: { opacity: 0.5 },
});
