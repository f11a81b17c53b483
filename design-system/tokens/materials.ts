import type { ColorMode } from '../theme/options';

export type Thickness = 'sheer' | 'ultrathin' | 'thin' | 'regular' | 'thick' | 'ultrathick' | 'solid';
export type Translucence = 'low' | 'medium' | 'high';
export type Frost = 'light' | 'medium' | 'heavy';

/** How much of the surface's own color lies over the blur. */
export const tintOfThickness: Record<Thickness, number> = {
  sheer: 0.24,
  ultrathin: 0.4,
  thin: 0.56,
  regular: 0.7,
  thick: 0.82,
  ultrathick: 0.92,
  solid: 1,
};

/** The more translucent, the less of the tint. */
export const tintShare: Record<Translucence, number> = { low: 1, medium: 0.92, high: 0.8 };

export const blurOfFrost: Record<Frost, number> = { light: 12, medium: 22.5, heavy: 40 };

export const materialTint: Record<ColorMode, string> = { light: '#FFFFFF', dark: '#15181E' };

/** Lifts colors that shine through a dark surface; a light one needs no help. */
export const colorDodge: Record<ColorMode, string | undefined> = { light: undefined, dark: '#1F2430' };

/** What the light-mode materials give up of their tint where frost already hides the background. */
export const screenAlphaOfFrost: Record<Frost, number | undefined> = { light: undefined, medium: 0.08, heavy: 0.1 };

const upper: Thickness[] = ['ultrathick', 'solid'];
const middle: Thickness[] = ['thin', 'regular', 'thick'];
const lower: Thickness[] = ['sheer', 'ultrathin', 'thin', 'regular', 'thick'];

type ScreenGroups = Partial<Record<Frost, Partial<Record<Translucence, Thickness[]>>>>;

/** Thicknesses that get a layer of light over them, by frost and translucence. */
export const harmonyScreenGroups: ScreenGroups = {
  heavy: { low: middle, medium: upper, high: lower },
  medium: { low: middle, medium: upper },
  light: { low: middle, medium: upper },
};

export const vibrancyScreenGroups: ScreenGroups = {
  ...harmonyScreenGroups,
  light: { low: ['sheer', ...middle], medium: upper },
};
