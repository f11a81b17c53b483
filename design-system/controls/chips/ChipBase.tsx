import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ButtonType, DISABLED_CONTENT_OPACITY } from '../../chrome/chrome-rules';
import { Icon } from '../../icons/Icon';
import type { IconToken } from '../../icons/icon-token';
import type { ColorToken } from '../../theme/color-tokens';
import { Label } from '../../typography/families';
import { PressableWrapper } from '../buttons/PressableWrapper';
import { BUTTON_HEIGHT, touchReach } from '../buttons/vocabulary';
import { PressTarget } from '../press/PressTarget';

export interface ChipIcon {
  token: IconToken;
  show: boolean;
}

export interface ChipActionIcon extends ChipIcon {
  onPress?: () => void;
  accessibilityLabel?: string;
}

/** What every variant passes on unchanged. */
export interface ChipProps {
  content: string;
  /** Before the label, such as a small picture. */
  leading?: ReactNode;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  testID?: string;
  maxFontSizeMultiplier?: number;
}

export interface ChipBaseProps extends ChipProps {
  /** Left out by chips that can't be chosen: a reader must not call them "not pressed". */
  isSelected?: boolean;
  isDisabled?: boolean;
  treatment?: 'solid' | 'outline';
  leadingIcon?: ChipIcon;
  icon?: ChipIcon;
  actionIcon?: ChipActionIcon;
  onPress?: () => void;
  /** Takes presses on the label only, beside an icon with a press of its own. */
  onContentPress?: () => void;
}

const ACTION_SIZE = 28;

export const getContentColor = (isSelected: boolean): ColorToken =>
  isSelected ? 'action/foreground/content/on-primary' : 'element/foreground/content/on-surface';

export function ChipBase({
  content,
  leading,
  isSelected,
  isDisabled = false,
  treatment = 'solid',
  leadingIcon,
  icon,
  actionIcon,
  onPress,
  onContentPress,
  accessibilityLabel,
  accessibilityHint = '',
  style,
  testID,
  maxFontSizeMultiplier,
}: ChipBaseProps) {
  const color = getContentColor(isSelected ?? false);
  // On the faded surface of a chosen chip, faded content could not be read.
  const faded = isDisabled && !isSelected && { opacity: DISABLED_CONTENT_OPACITY };
  const label = (
    <>
      {leading}
      {leadingIcon?.show && <Icon token={leadingIcon.token} size="content-xs" color={color} />}
      <Label.Sm weight="emphasis" color={color} maxFontSizeMultiplier={maxFontSizeMultiplier} style={styles.label}>
        {content}
      </Label.Sm>
      {icon?.show && <Icon token={icon.token} size="content-2xs" color={color} />}
    </>
  );

  return (
    <PressableWrapper
      buttonType={ButtonType.ChipStructure}
      size="small"
      treatment={treatment}
      isSelected={isSelected}
      isDisabled={isDisabled}
      isInteractive={!actionIcon}
      onPress={onPress}
      aria-pressed={onPress && isSelected}
      aria-label={accessibilityLabel ?? content}
      accessibilityHint={accessibilityHint}
      testID={testID}
      reach={touchReach(BUTTON_HEIGHT.small)}
      style={[styles.chip, style]}
    >
      {onContentPress ? (
        <PressTarget
          onPress={onContentPress}
          isDisabled={isDisabled}
          aria-pressed={isSelected}
          aria-label={accessibilityLabel ?? content}
          accessibilityHint={accessibilityHint}
          reach={touchReach(BUTTON_HEIGHT.small)}
          style={[styles.content, styles.pressableContent, faded]}
        >
          {label}
        </PressTarget>
      ) : (
        <View style={[styles.content, faded]}>{label}</View>
      )}
      {actionIcon?.show && (
        <PressTarget
          onPress={actionIcon.onPress}
          isDisabled={isDisabled}
          aria-label={actionIcon.accessibilityLabel ?? `Remove ${content}`}
          reach={touchReach(ACTION_SIZE)}
          style={[styles.action, faded]}
        >
          <Icon token={actionIcon.token} size="content-2xs" color={color} />
        </PressTarget>
      )}
    </PressableWrapper>
  );
}

const styles = StyleSheet.create({
  chip: { minHeight: BUTTON_HEIGHT.small, maxWidth: '100%', paddingHorizontal: 14 },
  content: { flexDirection: 'row', alignItems: 'center', gap: 6, flexShrink: 1 },
  pressableContent: { alignSelf: 'stretch', borderRadius: 999 },
  /** Keeps larger text off the rim. */
  label: { flexShrink: 1, paddingVertical: 6 },
  action: {
    width: ACTION_SIZE,
    height: ACTION_SIZE,
    marginRight: -10,
    borderRadius: 999,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
