import { use } from 'react';
import { StyleSheet, Text } from 'react-native';
import type { ColorToken } from '../theme/color-tokens';
import { useZelkTheme } from '../theme/ThemeProvider';
import { Display } from './families';
import { growthOf, NARROWEST_LINE, TextGrowthContext } from './text-growth';
import { getAdjustedFontSize } from './text-scale';
import { typographyTokens } from './typography-tokens';

export interface AmountProps {
  /** The whole amount as it is read out: "$2,140.00". */
  children: string;
  size?: 'md' | 'sm';
  color?: ColorToken;
  /** For one with words, such as "+19,721 pts", which large text puts below each other. */
  isCentered?: boolean;
}

const { display, heading } = typographyTokens.proportional;
const cents = heading.lg.standard;

/** How wide a figure is for its size. */
const FIGURE_WIDTH = 0.5;

/** The amount that a screen is about: cents stand back, so that the eye finds the dollars. */
export function Amount({ children, size = 'md', color, isCentered }: AmountProps) {
  const { newTheme } = useZelkTheme();
  const Whole = size === 'md' ? Display.Md : Display.Sm;
  const point = children.lastIndexOf('.');
  const [dollars, rest] = point < 0 ? [children, ''] : [children.slice(0, point), children.slice(point)];
  // From $10,000 on, an amount can't grow as far as others: it would break within the cents.
  const { fontSize } = display[size].standard;
  const longest = Math.max(...dollars.split(' ').map((word) => word.length));
  const figures = longest + (rest.length * cents.fontSize) / fontSize;
  const unbroken = NARROWEST_LINE.heading / (figures * FIGURE_WIDTH);
  const most = growthOf(fontSize, use(TextGrowthContext), unbroken);
  return (
    <Whole
      // Drawn anew when it changes. Of "$76.46", a browser's screen reader would say only the dollars if the cents stay.
      key={children}
      color={color}
      isHeading={false}
      maxFontSizeMultiplier={most}
      style={isCentered && styles.centered}
    >
      {dollars}
      <Text
        style={{
          fontFamily: cents.fontFamily,
          fontSize: getAdjustedFontSize(cents.fontSize, most),
          letterSpacing: cents.letterSpacing,
          color: newTheme.color['element/foreground/content/on-surface-alternate'],
        }}
      >
        {rest}
      </Text>
    </Whole>
  );
}

const styles = StyleSheet.create({ centered: { textAlign: 'center' } });
