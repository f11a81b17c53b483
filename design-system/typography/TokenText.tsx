import { type ComponentProps, type ReactNode, use, useState } from 'react';
import { Platform, type StyleProp, StyleSheet, Text, type TextProps, type TextStyle } from 'react-native';
import { replayClass } from '../styles/replay-class';
import type { ColorToken } from '../theme/color-tokens';
import { useZelkTheme } from '../theme/ThemeProvider';
import type { TextStyleToken, TypographyCategory, TypographyMode, TypographyWeight } from '../tokens/typography';
import { Announcement } from './Announcement';
import { askForMonoFont } from './fonts';
import { mayBreakTimes, useLineLimit } from './larger-text';
import { ScreenTitleContext, TitleRefContext } from './screen-title';
import { growthOf, largestUnbroken, TextGrowthContext } from './text-growth';
import { type GrowingTextStyle, getAdjustedFontSize, getAdjustedLineHeight } from './text-scale';
import { headingProps, pressProps, spokenLabel } from './text-semantics';
import { getTextStyles, getTokenSize, isTypographyCategory, type TextSizeName } from './typography-tokens';

/** Texts always follow the reader's text size. `maxFontSizeMultiplier` says how far. */
export interface TokenTextProps extends Omit<ComponentProps<typeof Text>, 'children' | 'allowFontScaling' | 'style'> {
  style?: StyleProp<GrowingTextStyle>;
  children?: ReactNode;
  weight?: TypographyWeight;
  mode?: TypographyMode;
  color?: ColorToken;
  italic?: boolean;
  underline?: boolean;
  lineThrough?: boolean;
  behavior?: 'fill' | 'hug';
  ellipsize?: boolean;
  /** Leaves the text out of session recordings. */
  mask?: boolean;
  /** Figures of equal width, for amounts that stand under one another. */
  tabular?: boolean;
  /** Announces the text as a heading. True by default for the heading and display families. */
  isHeading?: boolean;
}

export interface NewDesignTextProps extends TokenTextProps {
  type: TypographyCategory;
  size: TextSizeName;
}

const platformStyles = new WeakMap<TextStyleToken, Map<number | undefined, GrowingTextStyle>>();

/** A typography token as the platform draws it, growing to at most so many times its size. */
export function toPlatformStyle(token: TextStyleToken, most?: number): GrowingTextStyle {
  const ofToken = platformStyles.get(token) ?? new Map<number | undefined, GrowingTextStyle>();
  const known = ofToken.get(most);
  if (known) return known;
  const { fontWeightValue, ...style } = token;
  // A sheet and no plain object: browsers then share one class among all texts of a kind.
  const { text: platformStyle } = StyleSheet.create({
    text: {
      ...style,
      fontSize: getAdjustedFontSize(token.fontSize, most),
      lineHeight: getAdjustedLineHeight(token.lineHeight, most),
      fontWeight: fontWeightValue,
    },
  });
  platformStyles.set(token, ofToken.set(most, platformStyle));
  return platformStyle;
}

const colors = new Map<string, TextStyle>();

function inColor(color: string): TextStyle {
  const known = colors.get(color);
  if (known) return known;
  const { text } = StyleSheet.create({ text: { color } });
  colors.set(color, text);
  return text;
}

/** A text that can be pressed has to say so, or it can't be found without seeing it. */
function roleOf(isHeading: boolean, isPressable: boolean): TextProps['accessibilityRole'] {
  if (isHeading) return 'header';
  return isPressable ? 'link' : 'text';
}

function decoration(underline?: boolean, lineThrough?: boolean) {
  if (underline && lineThrough) return 'underline line-through';
  if (underline) return 'underline';
  return lineThrough ? 'line-through' : 'none';
}

/**
 * Android reads a text by itself anyway, unless it is part of a control. Told to, it takes every text out of the control
 * around it: a button then has no name, and a card is read in pieces that do nothing.
 */
const READ_BY_ITSELF = Platform.OS === 'android' ? undefined : true;

/** The hour stays with its “AM” or “PM”. Where a line may be shorter than both, they would break within a word. */
function keepTimes(content: ReactNode): ReactNode {
  if (Array.isArray(content)) return content.map(keepTimes);
  if (typeof content !== 'string' || !/\d [AP]M\b/.test(content) || mayBreakTimes()) return content;
  return content.replace(/(\d) (?=[AP]M\b)/g, '$1\u00a0');
}

const pressedColor = 'element/background/inverse/inverse-container';

/** A component of its own, so that only texts with a limit follow the reader's text size. */
function LimitedText({ numberOfLines, ...props }: ComponentProps<typeof Text>) {
  return <Text {...props} numberOfLines={useLineLimit()(numberOfLines)} />;
}

export function NewDesignTextComp({
  type,
  size,
  weight,
  mode,
  color = 'element/foreground/content/on-surface',
  italic,
  underline,
  lineThrough,
  behavior = 'fill',
  ellipsize,
  numberOfLines,
  onPress,
  mask,
  tabular,
  isHeading = type === 'heading' || type === 'display',
  accessible = READ_BY_ITSELF,
  maxFontSizeMultiplier,
  style,
  children,
  ...others
}: NewDesignTextProps) {
  const { newTheme } = useZelkTheme();
  const [isPressed, setIsPressed] = useState(false);
  if (!isTypographyCategory(type)) return null;
  if (!children && typeof children !== 'number') return null;

  const sizeKey = getTokenSize(size);
  const token = getTextStyles(type, weight, mode)[sizeKey];
  if (mode === 'mono' && token) askForMonoFont(token.fontFamily);
  const isTitle = type === 'heading' || type === 'display';
  const unbroken = isTitle ? largestUnbroken(children, isHeading ? 'heading' : 'row') : undefined;
  const most = maxFontSizeMultiplier ?? (token && growthOf(token.fontSize, use(TextGrowthContext), unbroken));
  const hugs = behavior === 'hug';
  // A text that shrinks or grows only so far stands where there is no room for more lines.
  const isFixed = hugs || maxFontSizeMultiplier || others.adjustsFontSizeToFit;
  const Drawn = numberOfLines && !isFixed ? LimitedText : Text;
  const isScreenTitle = isHeading && use(ScreenTitleContext);
  const isNews = others.role === 'alert' || others.role === 'status';

  const text = (
    <Drawn
      ref={isScreenTitle ? use(TitleRefContext) : undefined}
      {...(isHeading && headingProps(type, sizeKey, isScreenTitle))}
      accessibilityLabel={spokenLabel(children)}
      {...others}
      {...replayClass(mask)}
      {...(onPress && pressProps(onPress, (isHeld) => setIsPressed(isHeld && !!underline)))}
      style={[
        token && toPlatformStyle(token, most ?? undefined),
        inColor(newTheme.color[isPressed ? pressedColor : color]),
        styles[italic ? 'italic' : 'upright'],
        styles[decoration(underline, lineThrough)],
        tabular && styles.tabular,
        hugs && styles.hugs,
        style,
      ]}
      allowFontScaling
      maxFontSizeMultiplier={most}
      accessible={accessible}
      accessibilityRole={roleOf(isHeading, !!onPress)}
      suppressHighlighting
      numberOfLines={hugs ? 1 : numberOfLines}
      ellipsizeMode={truncation(hugs, ellipsize)}
      onPress={onPress}
    >
      {keepTimes(children)}
    </Drawn>
  );
  if (!isNews && !others['aria-live']) return text;
  return (
    <>
      {text}
      <Announcement isNews={isNews}>{children}</Announcement>
    </>
  );
}

const styles = StyleSheet.create({
  upright: { fontStyle: 'normal' },
  italic: { fontStyle: 'italic' },
  none: { textDecorationLine: 'none' },
  underline: { textDecorationLine: 'underline' },
  'line-through': { textDecorationLine: 'line-through' },
  'underline line-through': { textDecorationLine: 'underline line-through' },
  tabular: { fontVariant: ['tabular-nums'] },
  hugs: { alignSelf: 'flex-start' },
});

function truncation(hugs: boolean, ellipsize?: boolean): TextProps['ellipsizeMode'] {
  if (ellipsize) return 'tail';
  return hugs ? 'clip' : undefined;
}
