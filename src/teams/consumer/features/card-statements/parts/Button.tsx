import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Strong } from '@kit/screen/text';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import type { GrowingTextStyle } from '@kit/typography/text-scale';
import type { StyleProp, ViewStyle } from 'react-native';

interface Props {
  onPress: () => void;
  iconSrc: IconToken;
  children: string;
  buttonStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<GrowingTextStyle>;
}

/** A plain row that acts on a statement's file. */
export function Button({ onPress, iconSrc, children, buttonStyle, textStyle }: Props) {
  const styles = useThemedStyles(sheet);
  return (
    <PressTarget onPress={onPress} style={[styles.button, buttonStyle]} pressedStyle={styles.pressed}>
      <Icon token={iconSrc} size="content-sm" />
      <Strong.Xxs style={[{ flexShrink: 1 }, textStyle]}>{children}</Strong.Xxs>
    </PressTarget>
  );
}

const sheet = createThemedStyleSheet({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 50,
    marginVertical: 8,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/surface',
  },
  pressed: { opacity: 0.5 },
});
