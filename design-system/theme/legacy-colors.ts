import { contextPalettes } from '../tokens/context-palettes';
import { getColorTokens } from './color-tokens';
import type { ColorMode } from './options';

/** The single colour names that older screens read, taken from the tokens so that both kits look alike. */
function build(mode: ColorMode) {
  const colours = getColorTokens({ mode });
  const dark = mode === 'dark';
  return {
    backgroundPrimary: colours['element/background/section'],
    backgroundSecondary: colours['element/background/container-low'],
    backgroundTertiary: colours['element/background/container'],
    backgroundNeutral: colours['element/background/container'],
    backgroundAccent: dark ? '#3555F2' : colours['visual/accent/accent-primary'],
    backgroundLightAccent: colours['action/background/status-container'],
    backgroundPositive: colours['validation/background/success-container'],
    backgroundNegative: colours['validation/background/error-container'],
    backgroundWarning: colours['validation/background/warning-container'],
    backgroundFitness: dark ? contextPalettes.fitness.deep : contextPalettes.fitness.pale,
    backgroundPharmacy: dark ? contextPalettes.pharmacy.deep : contextPalettes.pharmacy.pale,
    backgroundReferral: dark ? contextPalettes.brand.deep : contextPalettes.brand.pale,
    borderOpaque: colours['element/foreground/contour/outline-alternate'],
    borderTransparent: dark ? '#FFFFFF1F' : '#15181F14',
    borderSelected: colours['action/foreground/contour/outline-primary'],
    contentPrimary: colours['element/foreground/content/on-surface'],
    contentSecondary: colours['element/foreground/content/on-surface-alternate'],
    contentTertiary: dark ? '#949AA7' : '#666B76',
    contentAccent: colours['visual/accent/accent-primary'],
    contentOnColor: '#FFFFFF',
    contentPositive: colours['validation/foreground/content/success'],
    contentNegative: colours['validation/foreground/content/error'],
    contentWarning: colours['validation/foreground/content/warning'],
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

export type LegacyColours = ReturnType<typeof build>;
export type LegacyColourName = Exclude<keyof LegacyColours, 'rewardsTier'>;

const built: Partial<Record<ColorMode, LegacyColours>> = {};

export function legacyColours(mode: ColorMode): LegacyColours {
  built[mode] ??= build(mode);
  return built[mode];
}
