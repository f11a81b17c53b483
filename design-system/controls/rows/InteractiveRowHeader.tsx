import { View } from 'react-native';
import type { ColorToken } from '../../theme/color-tokens';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { Body, Heading, Label } from '../../typography/families';

const headings = {
  'standard-heading-single': Heading.Xs,
  'standard-heading-eyebrow': Heading.Xs,
  'featured-heading-single': Heading.Sm,
  'featured-heading-double': Heading.Sm,
  'featured-heading-eyebrow': Heading.Sm,
  'utility-heading': Heading.Xxs,
  'menu-small': Label.Sm,
  'menu-standard': Label.Md,
};

export interface RowHeaderDescription {
  variant: keyof typeof headings;
  heading: string;
  eyebrow?: string;
  color?: ColorToken;
  /** One line when left out; no limit when given without a value. */
  numberOfLines?: number;
}

export function InteractiveRowHeader(header: RowHeaderDescription) {
  const { newTheme } = useZelkTheme();
  const { variant, heading, eyebrow, color = 'element/foreground/content/on-surface' } = header;
  const Text = headings[variant];
  if (!Text) return null;

  if (variant.endsWith('eyebrow')) {
    return (
      <View style={{ gap: newTheme.space.between['between-3xs'] }}>
        <Body.Xs numberOfLines={1} color="element/foreground/content/on-surface-alternate">
          {eyebrow}
        </Body.Xs>
        <Text isHeading={false} numberOfLines={1} color={color}>
          {heading}
        </Text>
      </View>
    );
  }

  const ownLimit = 'numberOfLines' in header ? header.numberOfLines : 1;
  return (
    <Text isHeading={false} numberOfLines={variant === 'featured-heading-double' ? 2 : ownLimit} color={color}>
      {heading}
    </Text>
  );
}
