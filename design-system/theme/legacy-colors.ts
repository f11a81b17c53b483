/*
 * Gives older code a flat object of named colors for a mode. build reads most of them from the
 * color tokens, takes some straight from the context palettes and holds the rest as literals.
 * legacyColors keeps one result per mode, and getThemeObject spreads it into each theme.
 */
import { contextPalettes } from '../tokens/context-palettes';
import { getColorTokens } from './color-tokens';
import type { ColorMode } from './options';

/** The single color names that older screens read, taken from the tokens so that both kits look alike. */
function build(mode: ColorMode) {
  // Only the mode is passed, so these colors come from the blue status and the neutral context. A
  // provider with another status or context changes newTheme, but not the names below.
  const colors = getColorTokens({ mode });
  const dark = mode === 'dark';
  // In literals with eight digits the last two are the alpha: 1F is 31 of 255, about 12 percent,
  // and 14 is 20 of 255, about 8 percent. Names that belong to a certain context, such as
  // backgroundFitness, read that context's palette directly, as the neutral map would not give
  // them its colors.
  return {
    backgroundPrimary: colors['element/background/section'],
    backgroundSecondary: colors['element/background/container-low'],
    backgroundTertiary: colors['element/background/container'],
    backgroundNeutral: colors['element/background/container'],
    backgroundAccent: dark ? '#3555F2' : colors['visual/accent/accent-primary'],
    backgroundLightAccent: colors['action/background/status-container'],
    backgroundPositive: colors['validation/background/success-container'],
    backgroundNegative: colors['validation/background/error-container'],
    backgroundWarning: colors['validation/background/warning-container'],
    backgroundFitness: dark ? contextPalettes.fitness.deep : contextPalettes.fitness.pale,
    backgroundPharmacy: dark ? contextPalettes.pharmacy.deep : contextPalettes.pharmacy.pale,
    backgroundReferral: dark ? contextPalettes.brand.deep : contextPalettes.brand.pale,
    borderOpaque: colors['element/foreground/contour/outline-alternate'],
    borderTransparent: dark ? '#FFFFFF1F' : '#15181F14',
    borderSelected: colors['action/foreground/contour/outline-primary'],
    contentPrimary: colors['element/foreground/content/on-surface'],
    contentSecondary: colors['element/foreground/content/on-surface-alternate'],
    contentTertiary: dark ? '#949AA7' : '#666B76',
    contentAccent: colors['visual/accent/accent-primary'],
    contentOnColor: '#FFFFFF',
    contentPositive: colors['validation/foreground/content/success'],
    contentNegative: colors['validation/foreground/content/error'],
    contentWarning: colors['validation/foreground/content/warning'],
    contentStateDisabled: dark ? '#6B7382' : '#9A9DA4',
    overlay400: dark ? '#00000099' : '#15181F66',
    overlayInverse50: '#FFFFFF0D',
    overlayInverse100: '#FFFFFF1A',
    overlayInverse200: '#FFFFFF33',
    overlayInverse400: '#FFFFFF66',
    categoryTravel: dark ? contextPalettes.travel.soft : contextPalettes.travel.muted,
    categoryPharmacy: dark ? contextPalettes.pharmacy.soft : contextPalettes.pharmacy.muted,
    categoryDining: dark ? contextPalettes.dining.soft : contextPalettes.dining.muted,
    statusTier4: '#3A2F17',
    velloraAccent: dark ? contextPalettes.vellora.soft : contextPalettes.vellora.muted,
    walgreens: '#C8202F',
    zelkBlack: '#15181F',
    /** Gradient ends by tier, from no tier to the highest. All carry contentOnColor. */
    rewardsTier: [
      { primary: '#4A505C', secondary: '#2A2F3A' },
      { primary: '#2447F0', secondary: '#16299A' },
      { primary: '#5D6675', secondary: '#39404D' },
      { primary: '#86601C', secondary: '#56390A' },
      { primary: '#3A2F17', secondary: '#15110A' },
    ],
  };
}

/**
 * Derived from build, so a name added or removed there changes this type, and with it ZelkTheme,
 * which extends it.
 */
export type LegacyColors = ReturnType<typeof build>;
/**
 * The names whose value is a single color string; rewardsTier is left out because it holds a list
 * of gradient pairs.
 */
export type LegacyColorName = Exclude<keyof LegacyColors, 'rewardsTier'>;

const built: Partial<Record<ColorMode, LegacyColors>> = {};

export function legacyColors(mode: ColorMode): LegacyColors {
  // The first call for a mode builds the object and later calls return the same one. Themes copy
  // it only one level deep, so those of one mode share the rewardsTier array: treat it as
  // read-only.
  built[mode] ??= build(mode);
  return built[mode];
}
