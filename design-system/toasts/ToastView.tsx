import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ButtonIcon } from '../controls/buttons/ButtonIcon';
import { PressTarget } from '../controls/press/PressTarget';
import { Icon } from '../icons/Icon';
import type { IconToken } from '../icons/icon-token';
import { getShadow } from '../shadows/shadow-text';
import type { ColorToken } from '../theme/color-tokens';
import { useZelkTheme } from '../theme/ThemeProvider';
import { RADIUS } from '../tokens/sizes';
import { Body, Label } from '../typography/families';
import type { ToastType, ToastViewProps } from './presenter';

interface Look {
  icon?: IconToken;
  color: ColorToken;
  richSurface: ColorToken;
  richText: ColorToken;
}

const looks: Record<ToastType, Look> = {
  regular: {
    color: 'element/foreground/content/on-surface',
    richSurface: 'element/background/surface',
    richText: 'element/foreground/content/on-surface',
  },
  positive: {
    icon: 'check-circle-fill',
    color: 'validation/foreground/content/success',
    richSurface: 'validation/background/success-container',
    richText: 'validation/foreground/content/on-success-container',
  },
  negative: {
    icon: 'warning-circle-fill',
    color: 'validation/foreground/content/error',
    richSurface: 'validation/background/error-container',
    richText: 'validation/foreground/content/on-error-container',
  },
  warning: {
    icon: 'warning-fill',
    color: 'validation/foreground/content/warning',
    richSurface: 'validation/background/warning-container',
    richText: 'validation/foreground/content/on-warning-container',
  },
};

/** A toast can't scroll: a long one has to fit on a small phone. */
const MOST_GROWTH = 2;

interface Props extends ToastViewProps {
  /** Filled with its kind's own color. */
  isRich?: boolean;
}

/** The card of a toast. */
export function ToastView({
  title,
  heading,
  type = 'regular',
  showClose = false,
  icon,
  onPress,
  onClose,
  rightElement,
  isRich = false,
}: Props) {
  const { newTheme, type: mode } = useZelkTheme();
  const look = looks[type as ToastType] ?? looks.regular;
  const text = isRich ? look.richText : 'element/foreground/content/on-surface';
  const shadow = getShadow({ mode }).medium();

  return (
    <View
      style={[
        styles.card,
        {
          backgroundColor: newTheme.color[isRich ? look.richSurface : 'element/background/surface-bright'],
          borderColor: newTheme.color['element/foreground/contour/divider'],
          boxShadow: shadow,
        },
        isRich && styles.rich,
      ]}
    >
      <PressTarget onPress={onPress} style={[styles.body, !showClose && styles.whole]}>
        <Leading icon={icon} look={look} color={isRich ? text : look.color} />
        <View style={styles.texts}>
          {heading && (
            <Label.Md weight="emphasis" color={text} maxFontSizeMultiplier={MOST_GROWTH}>
              {heading}
            </Label.Md>
          )}
          {title && (
            <Body.Sm
              color={heading && !isRich ? 'element/foreground/content/on-surface-alternate' : text}
              maxFontSizeMultiplier={MOST_GROWTH}
            >
              {title}
            </Body.Sm>
          )}
        </View>
        {rightElement}
      </PressTarget>
      {showClose && (
        <View style={styles.close}>
          <ButtonIcon icon="x-bold" size="XS" color="harmony" accessibilityLabel="Close" onPress={() => onClose?.()} />
        </View>
      )}
    </View>
  );
}

function Leading({ icon, look, color }: { icon: ReactNode; look: Look; color: ColorToken }) {
  if (icon) return icon;
  return look.icon ? <Icon token={look.icon} size="content-md" color={color} /> : null;
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderRadius: RADIUS['radius-lg'],
    borderWidth: StyleSheet.hairlineWidth,
  },
  rich: { borderWidth: 0 },
  // All of the card but its cross can be pressed.
  body: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    paddingVertical: 12,
    paddingLeft: 16,
  },
  whole: { paddingRight: 16 },
  close: { marginRight: 16 },
  texts: { flex: 1, gap: 2 },
});
