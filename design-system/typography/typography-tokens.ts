import {
  FONT,
  monoFonts,
  type TextStyleToken,
  type TypographyCategory,
  type TypographyMode,
  type TypographySize,
  type TypographyWeight,
  typographyMetrics,
  typographyWeights,
} from '../tokens/typography';

type Weights = Record<'standard', TextStyleToken> & Partial<Record<TypographyWeight, TextStyleToken>>;
type Sizes<Size extends TypographySize> = Record<Size, Weights>;

export interface TypographyCategories {
  body: Sizes<'xs' | 'sm' | 'md' | 'lg'>;
  footnote: Sizes<'xs' | 'sm'>;
  heading: Sizes<'2xs' | 'xs' | 'sm' | 'md' | 'lg' | 'xl'>;
  label: Sizes<'xs' | 'sm' | 'md' | 'lg'>;
  display: Sizes<'sm' | 'md'>;
  paragraph: Sizes<'xs' | 'sm' | 'md' | 'lg'>;
}

export type TypographyTokens = Record<TypographyMode, TypographyCategories>;

function categories(mode: TypographyMode): TypographyCategories {
  const all: Record<string, Record<string, Record<string, TextStyleToken>>> = {};
  for (const category of Object.keys(typographyMetrics) as TypographyCategory[]) {
    const sizes: Record<string, Record<string, TextStyleToken>> = {};
    for (const [size, [fontSize, lineHeight, letterSpacing = 0]] of Object.entries(typographyMetrics[category])) {
      const weights: Record<string, TextStyleToken> = {};
      for (const [weight, font] of Object.entries(typographyWeights[category])) {
        weights[weight] = {
          fontFamily: mode === 'mono' ? monoFonts[font] : FONT[font],
          fontSize,
          lineHeight,
          letterSpacing: mode === 'mono' ? 0 : letterSpacing,
          fontWeightValue: '400',
        };
      }
      sizes[size] = weights;
    }
    all[category] = sizes;
  }
  return all as unknown as TypographyCategories;
}

export const typographyTokens: TypographyTokens = {
  proportional: categories('proportional'),
  mono: categories('mono'),
};

const weightsOf = (category: TypographyCategory) => Object.keys(typographyWeights[category]) as TypographyWeight[];

export const bodyWeightTokens = weightsOf('body');
export const footnoteWeightTokens = weightsOf('footnote');
export const headingWeightTokens = weightsOf('heading');
export const labelWeightTokens = weightsOf('label');
export const displayWeightTokens = weightsOf('display');
export const paragraphWeightTokens = weightsOf('paragraph');

export const validWeightsMap: Record<TypographyCategory, ReadonlySet<TypographyWeight>> = {
  body: new Set(bodyWeightTokens),
  footnote: new Set(footnoteWeightTokens),
  heading: new Set(headingWeightTokens),
  label: new Set(labelWeightTokens),
  display: new Set(displayWeightTokens),
  paragraph: new Set(paragraphWeightTokens),
};

export const sizeMap = {
  xxxSmall: '3xs',
  xxSmall: '2xs',
  xSmall: 'xs',
  small: 'sm',
  medium: 'md',
  large: 'lg',
  xLarge: 'xl',
  xxLarge: '2xl',
  xxxLarge: '3xl',
} as const satisfies Record<string, TypographySize>;

export type TextSizeName = keyof typeof sizeMap | TypographySize;

export const getTokenSize = (size: TextSizeName): TypographySize =>
  size in sizeMap ? sizeMap[size as keyof typeof sizeMap] : (size as TypographySize);

export const isTypographyCategory = (type: unknown): type is TypographyCategory =>
  typeof type === 'string' && type in typographyMetrics;

type StylesBySize = Partial<Record<TypographySize, TextStyleToken>>;
const stylesSeen = new Map<string, StylesBySize>();

/** The styles of a category by size. A weight that the category lacks is drawn in the standard one. */
export function getTextStyles(
  type: TypographyCategory,
  weight: TypographyWeight = 'standard',
  mode: TypographyMode = 'proportional',
): StylesBySize {
  const key = `${type}-${weight}-${mode}`;
  const seen = stylesSeen.get(key);
  if (seen) return seen;
  const styles: StylesBySize = {};
  for (const [size, weights] of Object.entries(typographyTokens[mode][type])) {
    styles[size as TypographySize] = weights[weight] ?? weights.standard;
  }
  stylesSeen.set(key, styles);
  return styles;
}
