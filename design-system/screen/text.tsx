import type { ComponentType } from 'react';
import type { ColorToken } from '../theme/color-tokens';
import { Body, Heading } from '../typography/families';
import type { TokenTextProps } from '../typography/TokenText';

/** The color of `Secondary`, for icons and labels that go with it. */
export const SECONDARY_COLOR = 'element/foreground/content/on-surface-alternate' satisfies ColorToken;

function withDefaults(Text: ComponentType<TokenTextProps>, defaults: TokenTextProps) {
  const TextWithDefaults = (props: TokenTextProps) => <Text {...defaults} {...props} />;
  return TextWithDefaults;
}

const secondary = { color: SECONDARY_COLOR } as const;

/** Supporting text: notes, captions and explanations. */
export const Secondary = {
  Xs: withDefaults(Body.Xs, secondary),
  Sm: withDefaults(Body.Sm, secondary),
  Md: withDefaults(Body.Md, secondary),
};

interface UsualPriceProps {
  size?: keyof typeof Secondary;
  children: string;
}

/** What something costs otherwise, struck through beside what it costs now. */
export function UsualPrice({ size = 'Xs', children }: UsualPriceProps) {
  const Text = Secondary[size];
  return (
    <Text tabular lineThrough accessibilityLabel={`Usually ${children}`}>
      {children}
    </Text>
  );
}

const notAHeading = { isHeading: false };

/** Looks like `Heading`, but a screen reader doesn't list it as one. For amounts and row labels. */
export const Strong = {
  Xxs: withDefaults(Heading.Xxs, notAHeading),
  Xs: withDefaults(Heading.Xs, notAHeading),
  Sm: withDefaults(Heading.Sm, notAHeading),
  Md: withDefaults(Heading.Md, notAHeading),
  Lg: withDefaults(Heading.Lg, notAHeading),
};
