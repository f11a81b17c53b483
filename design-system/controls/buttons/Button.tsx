import { useContext, useId } from 'react';
import { StyleSheet, View } from 'react-native';
import { ButtonType, getContentColor } from '../../chrome/chrome-rules';
import { Icon } from '../../icons/Icon';
import type { IconToken } from '../../icons/icon-token';
import { SheetWorkContext, useSheetWorkOfPress } from '../../sheets/sheet-work';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { useIsWidestText } from '../../typography/larger-text';
import { LoaderTripleDot } from '../steppers/LoaderTripleDot';
import { OffReason } from './OffReason';
import { PressableWrapper, type PressableWrapperProps } from './PressableWrapper';
import {
  BUTTON_HEIGHT,
  BUTTON_METRICS,
  type ButtonBehavior,
  type ButtonColor,
  type ButtonSize,
  type ButtonTreatment,
  MOST_GROWTH,
  touchReach,
} from './vocabulary';

interface SharedProps
  extends Omit<PressableWrapperProps, 'buttonType' | 'children' | 'size' | 'isBusy' | 'isDisabled'> {
  content: string;
  color?: ButtonColor;
  treatment?: ButtonTreatment;
  behavior?: ButtonBehavior;
  isLoading?: boolean;
  /** Off while another button of the page works. A sheet turns its other buttons off by itself. */
  isWaiting?: boolean;
  /** Turns the button off and says why beside it, in a short sentence: "Choose a time". The label may say it instead. */
  offReason?: string | false;
  leftIcon?: IconToken;
  rightIcon?: IconToken;
  /** How far the label grows with the reader's text size; less than usual where its room can't. */
  maxFontSizeMultiplier?: number;
}

/** The main button of a page or sheet, or one beside it. It is never off without a word. */
export interface MainButtonProps extends SharedProps {
  /** Give `offReason`, or `isLoading` while something loads. */
  isDisabled?: never;
}

export interface SmallerButtonProps extends SharedProps {
  size?: Exclude<ButtonSize, 'large'>;
  isDisabled?: boolean;
}

export type ButtonProps = (MainButtonProps & { size: 'large' }) | SmallerButtonProps;

export function Button({
  content,
  color = 'primary',
  treatment = 'solid',
  size = 'medium',
  behavior = 'hug',
  offReason,
  isWaiting = false,
  isLoading = false,
  isDisabled = isWaiting || (!isLoading && Boolean(offReason)),
  leftIcon,
  rightIcon,
  maxFontSizeMultiplier = MOST_GROWTH,
  accessibilityLabel,
  accessibilityHint,
  onPress,
  style,
  ...rest
}: ButtonProps) {
  const { newTheme } = useZelkTheme();
  const reasonId = useId();
  // While it loads, nobody knows yet whether the reason holds.
  const reason = (!isLoading && offReason !== content && offReason) || undefined;
  const { horizontal, vertical, gap, icon, Text } = BUTTON_METRICS[size];
  const press = useSheetWorkOfPress(isLoading, onPress);
  const sheet = useContext(SheetWorkContext);
  const isOff = isDisabled || (sheet.isWorking && !isLoading);
  const contentColor = getContentColor(color, treatment, isOff);
  // A label on two lines would leave the icon far from its words. A lock may stand alone.
  const hasIcons = !useIsWidestText() || content === '';

  return (
    <>
      <OffReason id={reasonId}>{reason}</OffReason>
      <PressableWrapper
        ignoresSecondPress
        {...rest}
        buttonType={ButtonType.Standard}
        color={color}
        treatment={treatment}
        size={size}
        isDisabled={isOff}
        isBusy={isLoading}
        onPress={press}
        aria-describedby={reason && reasonId}
        accessibilityHint={reason ?? accessibilityHint}
        aria-label={accessibilityLabel ?? content}
        reach={touchReach(BUTTON_HEIGHT[size])}
        style={[
          {
            minHeight: BUTTON_HEIGHT[size],
            paddingHorizontal: newTheme.space.padding[horizontal],
            paddingVertical: newTheme.space.padding[vertical],
          },
          behavior === 'fill' ? styles.fill : styles.hug,
          style,
        ]}
      >
        <View style={[styles.content, { gap }, isLoading && styles.unseen]}>
          {hasIcons && leftIcon && <Icon token={leftIcon} size={icon} color={contentColor} />}
          <Text
            weight="emphasis"
            color={contentColor}
            maxFontSizeMultiplier={maxFontSizeMultiplier}
            style={styles.label}
          >
            {content}
          </Text>
          {hasIcons && rightIcon && <Icon token={rightIcon} size={icon} color={contentColor} />}
        </View>
        {isLoading && (
          <View style={styles.loader}>
            <LoaderTripleDot color={contentColor} size={size} />
          </View>
        )}
      </PressableWrapper>
    </>
  );
}

const styles = StyleSheet.create({
  fill: { width: '100%', flexShrink: 1, alignSelf: 'center' },
  hug: { maxWidth: '100%' },
  content: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', flexShrink: 1 },
  /** The label keeps its room while loading, so that nothing beside the button moves. */
  unseen: { opacity: 0 },
  label: { textAlign: 'center', flexShrink: 1 },
  loader: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', minWidth: 24, minHeight: 16 },
});
