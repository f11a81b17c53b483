/*
 * Assembles the token theme for a set of color options: colors, alpha values and shadows next to
 * sizes and type that are the same for all. createRootTheme looks the options up by key and builds
 * a theme only once per combination, so its result can be compared by identity. Shadows have a
 * second cache by mode, filled on first access.
 */
import { getShadow, parseShadowString, type ShadowLayer } from '../shadows/shadow-text';
import { blurTokens } from '../tokens/alpha';
import { type ShadowKind, type ShadowSize, shadowAliases, shadowSizes } from '../tokens/shadows';
import { BETWEEN, CONTENT, LAYOUT, PADDING, RADIUS, STROKE } from '../tokens/sizes';
import { typographyTokens } from '../typography/typography-tokens';
import { getAlphaTokens, getColorTokens } from './color-tokens';
import { type ColorMode, type ColorOptions, DEFAULT_THEME_COLOR_OPTIONS, themeKey } from './options';

export type ShadowTokens = Record<ShadowKind, Record<ShadowSize, ShadowLayer[]>>;

/** Sizes and type don't follow the color options: every theme shares these objects. */
const shared = {
  blur: blurTokens,
  typography: typographyTokens,
  space: { between: BETWEEN, padding: PADDING },
  dimensions: CONTENT,
  radius: RADIUS,
  layout: LAYOUT,
  stroke: STROKE,
};

const kinds: ShadowKind[] = ['soft', 'hard', 'combo', 'elevation', 'inset', 'ambient'];
/**
 * Aliases are listed along with the real sizes, so a shadow can be read under either kind of name.
 */
const sizes = [...Object.keys(shadowSizes), ...Object.keys(shadowAliases)] as ShadowSize[];

const shadowsOfMode = new Map<ColorMode, ShadowTokens>();

/**
 * Shadows depend on the mode alone. Themes that differ only in status or context get the same
 * object, and the text for every kind and size is parsed once per mode.
 */
function shadowTokens(mode: ColorMode): ShadowTokens {
  const known = shadowsOfMode.get(mode);
  if (known) return known;
  const { createShadowString } = getShadow({ mode });
  const layers = (kind: ShadowKind) =>
    Object.fromEntries(sizes.map((size) => [size, parseShadowString(createShadowString(kind, size))]));
  const tokens = Object.fromEntries(kinds.map((kind) => [kind, layers(kind)])) as ShadowTokens;
  shadowsOfMode.set(mode, tokens);
  return tokens;
}

/**
 * Color and alpha are looked up right away, while shadow is a getter. Spreading or copying a theme
 * would run that getter and lose the delay.
 */
function buildRootTheme(options: ColorOptions) {
  return {
    color: getColorTokens(options),
    alpha: getAlphaTokens(options),
    /** Written out when the first component asks for a shadow. */
    get shadow() {
      return shadowTokens(options.mode ?? 'light');
    },
    ...shared,
  };
}

export type RootTheme = ReturnType<typeof buildRootTheme>;

const themes = new Map<string, RootTheme>();

export function createRootTheme({ colorOptions }: { colorOptions?: ColorOptions } = {}): RootTheme {
  const options = colorOptions ?? DEFAULT_THEME_COLOR_OPTIONS;
  // Missing parts count as their defaults in the key: { context: 'travel' } becomes
  // light-blue-travel, the same entry as when mode and status are spelled out.
  const key = themeKey(options);
  const known = themes.get(key);
  if (known) return known;
  const theme = buildRootTheme(options);
  themes.set(key, theme);
  return theme;
}
