import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ButtonType, DISABLED_CONTENT_OPACITY } from '../../chrome/chrome-rules';
import { Icon } from '../../icons/Icon';
import type { IconToken } from '../../icons/icon-token';
import type { ColorToken } from '../../theme/color-tokens';
import { useZelkTheme } from '../../theme/ThemeProvider';
import type { ZelkTheme } from '../../theme/theme-object';
import { Label } from '../../typography/families';
import { useIsWidestText } from '../../typography/larger-text';
import { PressableWrapper } from '../buttons/PressableWrapper';
import { touchReach } from '../buttons/vocabulary';
import { growWithText } from '../press/grow-with-text';

export type ChipSelectionSize = 'small' | 'medium';

export interface ChipSelectionProps {
  content: string;
  onPress?: () => void;
  isSelected?: boolean;
  size?: ChipSelectionSize;
  isDisabled?: boolean;
  isInteractive?: boolean;
  icon?: IconToken;
  /** A second line, such as a price or "Sold Out". */
  bottomContent?: string;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function getChipPadding(size: ChipSelectionSize, theme: ZelkTheme) {
  const { padding } = theme.newTheme.space;
  return size === 'small'
    ? { paddingVertical: padding['padding-xs-h'], paddingHorizontal: padding['padding-md'] }
    : { paddingVertical: padding['padding-sm-h'], paddingHorizontal: padding['padding-lg'] };
}

export const getContentColor = (isSelected: boolean): ColorToken =>
  isSelected ? 'element/foreground/content/on-surface' : 'element/foreground/content/on-surface-alternate';

const heights = { small: 30, medium: 36 };

/** One value out of a few: a time, a city, a room size. */
export function ChipSelection({
  content,
  onPress,
  isSelected = false,
  size = 'medium',
  isDisabled = false,
  isInteractive = true,
  icon,
  bottomContent,
  accessibilityLabel,
  style,
  testID,
}: ChipSelectionProps) {
  const theme = useZelkTheme();
  const color = getContentColor(isSelected);
  const Text = size === 'small' ? Label.Sm : Label.Md;
  const hasIcon = !useIsWidestText();

  return (
    <PressableWrapper
      buttonType={ButtonType.ChipSelection}
      size={size}
      treatment="outline"
      isSelected={isSelected}
      isDisabled={isDisabled}
      isInteractive={isInteractive}
      onPress={onPress}
      aria-pressed={isSelected}
      aria-label={accessibilityLabel}
      testID={testID}
      reach={touchReach(heights[size])}
      style={[styles.chip, getChipPadding(size, theme), { minHeight: heights[size] }, style]}
    >
      <View
        style={[
          styles.content,
          bottomContent !== undefined && { paddingHorizontal: growWithText(4) },
          isDisabled && { opacity: DISABLED_CONTENT_OPACITY },
        ]}
      >
        <View style={styles.line}>
          {hasIcon && icon && <Icon token={icon} size="content-xs" color={color} />}
          <Text color={color} weight={isSelected ? 'emphasis' : 'standard'} tabular>
            {content}
          </Text>
        </View>
        {bottomContent && <Label.Xs color="element/foreground/content/on-surface-alternate">{bottomContent}</Label.Xs>}
      </View>
    </PressableWrapper>
  );
}

const styles = StyleSheet.create({
  chip: { justifyContent: 'center', minWidth: 44 },
  content: { alignItems: 'center' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
