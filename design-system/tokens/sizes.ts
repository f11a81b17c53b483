/** Sizes in layout points. In every group the values grow with the size in the name. */
export const BETWEEN = {
  'between-no': 0,
  'between-3xs': 2,
  'between-2xs': 4,
  'between-2xs-h': 5,
  'between-xs': 6,
  'between-sm': 8,
  'between-md': 12,
  'between-lg': 16,
  'between-xl': 20,
  'between-2xl': 24,
  'between-3xl': 32,
  'between-4xl': 40,
  'between-10xl': 96,
} as const;

export const PADDING = {
  'padding-no': 0,
  'padding-2xs': 2,
  'padding-xs': 4,
  'padding-xs-h': 5,
  'padding-sm': 6,
  'padding-sm-h': 7,
  'padding-md': 8,
  'padding-lg': 10,
  'padding-xl': 12,
  'padding-2xl': 14,
  'padding-2xl-h': 15,
  'padding-3xl': 16,
  'padding-4xl': 20,
  'padding-5xl': 24,
  'padding-6xl': 28,
  'padding-7xl': 32,
  'padding-8xl': 40,
  'padding-10xl': 48,
} as const;

export const RADIUS = {
  'radius-no': 0,
  'radius-3xs': 2,
  'radius-2xs': 4,
  'radius-xs': 8,
  'radius-sm': 10,
  'radius-md': 12,
  'radius-lg': 16,
  'radius-xl': 20,
  'radius-2xl': 24,
  'radius-3xl': 32,
  'radius-max': 999,
} as const;

export const STROKE = {
  'stroke-xs': 0.5,
  'stroke-sm': 1,
  'stroke-lg': 2,
  'stroke-xl': 3,
} as const;

export const CONTENT = {
  'content-3xs': 8,
  'content-2xs': 12,
  'content-2xs-h': 14,
  'content-xs': 16,
  'content-xs-h': 18,
  'content-sm': 20,
  'content-md': 24,
  'content-md-h': 28,
  'content-lg': 32,
  'content-xl': 36,
  'content-2xl': 40,
  'content-3xl': 48,
  'content-4xl': 56,
  'content-5xl': 64,
  'content-6xl': 80,
  'content-7xl': 96,
  'content-9xl': 128,
  'min-tap-target-aaa': 44,
} as const;

/** Icon steps of the kit's own compositions. */
export const ICON_SIZES = {
  'icon-sm': 14,
  'icon-md': 16,
  'icon-lg': 20,
  'icon-xl': 28,
  'icon-3xl': 44,
} as const;

export const LAYOUT = {
  body: {
    'margin-standard': 20,
    'margin-standard-paned': 10,
    'margin-small': 12,
    'margin-none': 0,
    gutter: 12,
    'inset-small': 16,
    'inset-top': 24,
    'inset-bottom': 32,
    'inset-centered': 48,
  },
  rail: {
    'margin-standard': 16,
    'margin-floating-left': 12,
    'margin-floating-right': 12,
    gutter: 8,
    'inset-horizontal-standard': 16,
    'inset-top-horizontal': 12,
    'inset-bottom-horizontal': 12,
  },
  toolbar: {
    'margin-standard': 20,
    'margin-small': 12,
    'margin-large': 24,
    'inset-top-standard': 8,
    'inset-bottom-standard': 8,
  },
  /** Content stops growing here on tablets and in wide browser windows. */
  maxWidth: { compact: 560 },
} as const;

export type BetweenToken = keyof typeof BETWEEN;
export type PaddingToken = keyof typeof PADDING;
export type RadiusToken = keyof typeof RADIUS;
export type StrokeToken = keyof typeof STROKE;
export type ContentToken = keyof typeof CONTENT;
export type IconSizeToken = ContentToken | keyof typeof ICON_SIZES;
export type LayoutGroup = keyof typeof LAYOUT;
export type LayoutToken = { [Group in LayoutGroup]: `${Group}/${keyof (typeof LAYOUT)[Group] & string}` }[LayoutGroup];
