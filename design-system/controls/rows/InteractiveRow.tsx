import { isValidElement, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useZelkTheme } from '../../theme/ThemeProvider';
import type { PaddingToken } from '../../tokens/sizes';
import { useIsWidestText, useWordsWidth } from '../../typography/larger-text';
import { growWithText } from '../press/grow-with-text';
import { PressTarget } from '../press/PressTarget';
import { InteractiveRowMiddleContent, type MiddleContentDescription } from './InteractiveRowMiddleContent';
import { isPlainIcon, processInteractiveRowElements, selectionOf, takesPresses } from './row-elements';
import { DISABLED_CONTENT_OPACITY, getGap, getPadding, type RowVariant, reachEdges } from './row-spacing';

export interface InteractiveRowProps {
  variant?: RowVariant;
  /** Where leading and trailing stand beside a tall middle. */
  alignment?: 'middle' | 'top';
  leading?: ReactNode;
  middle?: ReactNode | MiddleContentDescription;
  trailing?: ReactNode;
  chin?: ReactNode;
  onPress?: () => void;
  isDisabled?: boolean;
  isDisablePressed?: boolean;
  /** The press is that of the control at the row's end, which alone takes the keyboard's focus and is read out. */
  isPressOfTrailing?: boolean;
  paddingTop?: PaddingToken;
  paddingBottom?: PaddingToken;
  paddingLeft?: PaddingToken;
  paddingRight?: PaddingToken;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  accessibilityLabel?: string;
  /** Nothing in it takes a press of its own, so that a phone's reader says it as one also where the row takes none. */
  isOneStop?: boolean;
  /** For a row that shows and hides what stands below it. */
  'aria-expanded'?: boolean;
}

/** How far the pressed look reaches past the content of a row without padding. */
const BLEED = 8;
const ROW_HEIGHT = 64;

const isDescription = (middle: InteractiveRowProps['middle']): middle is MiddleContentDescription =>
  typeof middle === 'object' &&
  middle !== null &&
  !isValidElement(middle) &&
  ('header' in middle || 'body' in middle || 'action' in middle);

/** The list row of the kit. A control of its own in a slot keeps its own press beside the row's. */
export function InteractiveRow({
  variant = 'container',
  alignment = 'middle',
  leading: wantedLeading,
  middle,
  trailing,
  chin,
  onPress,
  isDisabled = false,
  isDisablePressed = false,
  isPressOfTrailing = false,
  isOneStop = false,
  paddingTop,
  paddingBottom,
  paddingLeft,
  paddingRight,
  style,
  testID,
  accessibilityLabel,
  'aria-expanded': isExpanded,
}: InteractiveRowProps) {
  const theme = useZelkTheme();
  const wordsWidth = useWordsWidth();
  const isWidestText = useIsWidestText();
  const leading = isWidestText && isPlainIcon(wantedLeading) ? undefined : wantedLeading;
  const { color, radius } = theme.newTheme;
  const gap = getGap(variant, theme, isWidestText);
  const padding = getPadding(variant, theme, paddingTop, paddingBottom, paddingLeft, paddingRight);
  const line = [
    styles.line,
    { gap, alignItems: alignment === 'middle' ? 'center' : 'flex-start' } as const,
    wordsWidth > 0 && styles.wrapping,
  ];
  const selection = onPress && selectionOf(leading, trailing);
  const layer = (strength: 25 | 50) =>
    !isDisablePressed && {
      backgroundColor: color[`visual/background/scrim/scrim-contrast-alpha/scrim-contrast-${strength}`],
    };
  const minHeight = variant === 'menu' ? undefined : growWithText(ROW_HEIGHT);

  const slot = (content: ReactNode, place?: ViewStyle) =>
    content ? <View style={[styles.slot, place]}>{processInteractiveRowElements(content)}</View> : null;
  const leadingIsControl = Boolean(onPress) && takesPresses(leading);
  // One that is off for a moment, as while it saves, keeps its place, and with it the focus.
  const trailingIsControl = isPressOfTrailing || (Boolean(onPress) && takesPresses(trailing));
  const chinIsControl = Boolean(onPress) && takesPresses(chin);
  const taken = { left: leadingIsControl, right: trailingIsControl, bottom: chinIsControl };
  const isContainer = variant === 'container';
  const pressArea = isContainer
    ? [styles.bleeding, { minHeight, borderRadius: radius['radius-md'] }]
    : [reachEdges(padding, taken), { borderRadius: StyleSheet.flatten(style)?.borderRadius }];

  return (
    <View testID={testID} style={[styles.row, { minHeight }, padding, style]}>
      <View style={line}>
        {leadingIsControl && slot(leading)}
        <PressTarget
          onPress={onPress}
          isDisabled={isDisabled}
          ignoresSecondPress={!selection && !isPressOfTrailing}
          role={selection?.role}
          aria-checked={selection?.isSelected}
          aria-label={accessibilityLabel}
          aria-expanded={isExpanded}
          accessible={isOneStop || undefined}
          {...(isPressOfTrailing && { accessible: false, tabIndex: -1 as const })}
          style={[
            styles.target,
            wordsWidth > 0 && { minWidth: wordsWidth + 2 * BLEED },
            isContainer && styles.apart,
            onPress && pressArea,
          ]}
          hoveredStyle={layer(25)}
          pressedStyle={layer(50)}
        >
          <View style={[line, isDisabled && { opacity: DISABLED_CONTENT_OPACITY }]}>
            {!leadingIsControl && slot(leading, styles.leading)}
            <View style={[styles.middle, wordsWidth > 0 && { minWidth: wordsWidth }]}>
              {isDescription(middle) ? <InteractiveRowMiddleContent {...middle} /> : middle}
            </View>
            {!trailingIsControl && slot(trailing)}
          </View>
          {!chinIsControl && chin}
        </PressTarget>
        {trailingIsControl && slot(trailing, isContainer && wordsWidth > 0 ? styles.apart : undefined)}
      </View>
      {chinIsControl && chin}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { justifyContent: 'center' },
  line: { flexDirection: 'row' },
  target: { flex: 1, minWidth: 0, justifyContent: 'center' },
  bleeding: { marginHorizontal: -BLEED, paddingHorizontal: BLEED },
  slot: { flexShrink: 0, maxWidth: '100%' },
  /** On a line of its own, it stays on the left. */
  leading: { marginRight: 'auto' },
  middle: { flex: 1, minWidth: 0 },
  /** With larger text, an amount that leaves no room for a word beside it goes below. */
  wrapping: { flexWrap: 'wrap', justifyContent: 'flex-end' },
  /** Lines that fill the row keep clear of the next one. */
  apart: { paddingVertical: 8 },
});
