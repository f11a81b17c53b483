import { StyleSheet } from 'react-native';
import { ButtonType } from '../../chrome/chrome-rules';
import { Icon } from '../../icons/Icon';
import type { IconToken } from '../../icons/icon-token';
import type { ColorToken } from '../../theme/color-tokens';
import { Label } from '../../typography/families';
import type { PressTargetProps } from '../press/PressTarget';
import { PressableWrapper } from './PressableWrapper';
import { type ButtonBehavior, touchReach } from './vocabulary';

export interface ButtonLinkProps extends Omit<PressTargetProps, 'children'> {
  content: string;
  color?: 'primary' | 'secondary' | 'context';
  size?: 'small' | 'medium' | 'large';
  behavior?: ButtonBehavior;
  leftIcon?: IconToken;
  rightIcon?: IconToken;
}

/** Blue is the color of what can be followed. */
const colors = {
  primary: 'visual/accent/accent-primary',
  secondary: 'action/foreground/content/secondary',
  context: 'action/foreground/content/context',
} as const satisfies Record<string, ColorToken>;

const metrics = {
  small: { Text: Label.Sm, icon: 'content-2xs-h', height: 26 },
  medium: { Text: Label.Md, icon: 'content-xs', height: 28 },
  large: { Text: Label.Lg, icon: 'content-xs-h', height: 32 },
} as const;

export function ButtonLink({
  content,
  color = 'primary',
  size = 'medium',
  behavior = 'hug',
  leftIcon,
  rightIcon,
  isDisabled = false,
  accessibilityLabel,
  style,
  ...rest
}: ButtonLinkProps) {
  const { Text, icon, height } = metrics[size];

  return (
    <PressableWrapper
      ignoresSecondPress
      {...rest}
      buttonType={ButtonType.Link}
      size={size}
      treatment="ghost"
      isDisabled={isDisabled}
      aria-label={accessibilityLabel ?? content}
      reach={touchReach(height)}
      style={[
        styles.link,
        { minHeight: height },
        behavior === 'fill' && styles.fill,
        isDisabled && styles.disabled,
        style,
      ]}
    >
      {leftIcon && <Icon token={leftIcon} size={icon} color={colors[color]} />}
      <Text color={colors[color]} weight="emphasis" style={styles.label}>
        {content}
      </Text>
      {rightIcon && <Icon token={rightIcon} size={icon} color={colors[color]} />}
    </PressableWrapper>
  );
}

const styles = StyleSheet.create({
  link: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', maxWidth: '100%', gap: 4 },
  fill: { alignSelf: 'stretch', justifyContent: 'center' },
  disabled: { opacity: 0.38 },
  label: { flexShrink: 1 },
});
