/** Each weight is a font file of its own, so a style names its weight by the family. */
export const FONT = {
  regular: 'HankenGrotesk_400Regular',
  medium: 'HankenGrotesk_500Medium',
  semibold: 'HankenGrotesk_600SemiBold',
  monoRegular: 'GeistMono_400Regular',
  monoMedium: 'GeistMono_500Medium',
} as const;

export interface TextStyleToken {
  fontFamily: string;
  fontSize: number;
  lineHeight: number;
  letterSpacing: number;
  /** Always the normal weight: asking a one-weight family for more makes a false bold. */
  fontWeightValue: '400';
}

export type TypographyMode = 'proportional' | 'mono';
export type TypographySize = '3xs' | '2xs' | 'xs' | 'sm' | 'md' | 'lg' | 'xl' | '2xl' | '3xl';
export type TypographyCategory = 'body' | 'footnote' | 'heading' | 'label' | 'display' | 'paragraph';
export type TypographyWeight = 'standard' | 'emphasis' | 'link';

type FontWeight = 'regular' | 'medium' | 'semibold';
type Metrics = readonly [fontSize: number, lineHeight: number, letterSpacing?: number];

export const typographyWeights = {
  body: { standard: 'regular', emphasis: 'medium' },
  footnote: { standard: 'regular', emphasis: 'medium' },
  heading: { standard: 'semibold', emphasis: 'semibold' },
  label: { standard: 'medium', emphasis: 'semibold' },
  display: { standard: 'semibold', emphasis: 'semibold' },
  paragraph: { standard: 'regular', emphasis: 'medium', link: 'medium' },
} as const satisfies Record<TypographyCategory, Partial<Record<TypographyWeight, FontWeight>>>;

export const typographyMetrics: Record<TypographyCategory, Partial<Record<TypographySize, Metrics>>> = {
  display: { md: [48, 54, -1.6], sm: [36, 42, -1] },
  heading: {
    xl: [28, 34, -0.5],
    lg: [24, 30, -0.4],
    md: [20, 26, -0.25],
    sm: [18, 24, -0.2],
    xs: [17, 22, -0.15],
    '2xs': [15, 20, -0.1],
  },
  label: { lg: [17, 22], md: [15, 20], sm: [13, 18], xs: [11, 14, 0.1] },
  body: { lg: [17, 25], md: [16, 23], sm: [15, 21], xs: [13, 18] },
  paragraph: { lg: [17, 25], md: [16, 23], sm: [15, 21], xs: [13, 18] },
  footnote: { sm: [13, 18], xs: [11, 15, 0.1] },
};

export const monoFonts: Record<FontWeight, string> = {
  regular: FONT.monoRegular,
  medium: FONT.monoMedium,
  semibold: FONT.monoMedium,
};
