import { StyleSheet, Text } from 'react-native';
import type { ColorToken } from '../theme/color-tokens';
import { useZelkTheme } from '../theme/ThemeProvider';
import { Display } from './families';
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

const cents = typographyTokens.proportional.heading.lg.standard;

/** The amount that a screen is about: cents stand back, so that the eye finds the dollars. */
export function Amount({ children, size = 'md', color, isCentered }: AmountProps) {
  const { newTheme } = useZelkTheme();
  const Whole = size === 'md' ? Display.Md : Display.Sm;
  const point = children.lastIndexOf('.');
  const [dollars, rest] = point < 0 ? [children, ''] : [children.slice(0, point), children.slice(point)];
  return (
    <Whole color={color} isHeading={false} style={isCentered && styles.centered}>
      {dollars}
      <Text
        style={{
          fontFamily: cents.fontFamily,
          fontSize: getAdjustedFontSize(cents.fontSize, 1.4),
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
