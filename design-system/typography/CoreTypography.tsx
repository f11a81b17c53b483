import type { ComponentProps } from 'react';
import { type StyleProp, Text } from 'react-native';
import { replayClass } from '../styles/replay-class';
import type { LegacyColors } from '../theme/legacy-colors';
import { useZelkTheme } from '../theme/ThemeProvider';
import { FONT, type TextStyleToken } from '../tokens/typography';
import * as families from './families';
import { toPlatformStyle } from './TokenText';
import type { GrowingTextStyle } from './text-scale';
import { typographyTokens } from './typography-tokens';

export interface CoreTextProps extends Omit<ComponentProps<typeof Text>, 'style'> {
  style?: StyleProp<GrowingTextStyle>;
  secondary?: boolean;
  tertiary?: boolean;
  negative?: boolean;
  accent?: boolean;
  disabled?: boolean;
  /** Leaves the text out of session recordings. */
  mask?: boolean;
}

function colorOf({ secondary, tertiary, negative, accent, disabled }: CoreTextProps, theme: LegacyColors): string {
  if (disabled) return theme.contentStateDisabled;
  if (negative) return theme.contentNegative;
  if (accent) return theme.contentAccent;
  if (tertiary) return theme.contentTertiary;
  return secondary ? theme.contentSecondary : theme.contentPrimary;
}

function CoreText({ textStyle, ...props }: CoreTextProps & { textStyle: TextStyleToken }) {
  const theme = useZelkTheme();
  const { secondary, tertiary, negative, accent, disabled, mask, style, maxFontSizeMultiplier, ...rest } = props;
  const platformStyle = toPlatformStyle(textStyle, maxFontSizeMultiplier ?? undefined);
  return (
    <Text
      {...rest}
      {...replayClass(mask)}
      maxFontSizeMultiplier={maxFontSizeMultiplier}
      style={[platformStyle, { color: colorOf(props, theme) }, style]}
    />
  );
}

function member(textStyle: TextStyleToken) {
  // biome-ignore lint/correctness/noComponentHookFactories: called once a member, when this module loads.
  const Member = (props: CoreTextProps) => <CoreText {...props} textStyle={textStyle} />;
  return Member;
}

const { body, heading, label, display, footnote } = typographyTokens.proportional;

const larger = (fontSize: number, lineHeight: number): TextStyleToken => ({
  ...body.lg.standard,
  fontFamily: FONT.regular,
  fontSize,
  lineHeight,
});

export const Paragraph = {
  ...families.Paragraph,
  XSmall: member(body.xs.standard),
  Small: member(body.sm.standard),
  Medium: member(body.md.standard),
  Large: member(body.lg.standard),
  XLarge: member(larger(20, 28)),
};

export const Label = {
  ...families.Label,
  XSmall: member(label.xs.standard),
  Small: member(label.sm.standard),
  Medium: member(label.md.standard),
  Large: member(label.lg.standard),
};

export const HeadingCompact = {
  XSmall: member(heading['2xs'].standard),
  Small: member(heading.xs.standard),
  Medium: member(heading.md.standard),
  Large: member(heading.lg.standard),
  XLarge: member(heading.xl.standard),
};

export const Heading = {
  ...families.Heading,
  Small: member(heading.md.standard),
  Medium: member(heading.lg.standard),
};

export const Display = {
  ...families.Display,
  XXSmall: member(heading.xl.standard),
  Small: member(display.sm.standard),
};

export const Caption = { Small: member(footnote.xs.standard), Medium: member(footnote.sm.standard) };

export const ParagraphEditorial = { Small: member(larger(16, 25)), Medium: member(larger(18, 29)) };

export { Body } from './families';

/** Styles for text that is drawn without the components. */
export const paragraphStyles: Record<'xSmall' | 'small' | 'medium' | 'large', GrowingTextStyle> = {
  xSmall: toPlatformStyle(body.xs.standard),
  small: toPlatformStyle(body.sm.standard),
  medium: toPlatformStyle(body.md.standard),
  large: toPlatformStyle(body.lg.standard),
};

export const labelStyles: Record<'xSmall' | 'small' | 'medium' | 'large', GrowingTextStyle> = {
  xSmall: toPlatformStyle(label.xs.standard),
  small: toPlatformStyle(label.sm.standard),
  medium: toPlatformStyle(label.md.standard),
  large: toPlatformStyle(label.lg.standard),
};

export const headingStyles: Record<'xSmall' | 'small' | 'medium' | 'large', GrowingTextStyle> = {
  xSmall: toPlatformStyle(heading['2xs'].standard),
  small: toPlatformStyle(heading.xs.standard),
  medium: toPlatformStyle(heading.md.standard),
  large: toPlatformStyle(heading.lg.standard),
};
