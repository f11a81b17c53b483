/*
 * Defines the choices a theme is made from, mode, status and context, along with their defaults
 * and the key that caches use for a combination. The palettes are imported as types only, so this
 * module checks its names against them without loading them.
 */
import type { statusPalettes } from '../tokens/base-colors';
import type { contextPalettes } from '../tokens/context-palettes';

export const colorMode = { light: 'light', dark: 'dark' } as const;
export const colorStatus = { blue: 'blue' } as const satisfies Record<string, keyof typeof statusPalettes>;
/**
 * The satisfies clause asks for every context of the palettes, each with its own name as value. A
 * palette added without an entry here, or a misspelt value, fails the type check.
 */
export const colorContext = {
  neutral: 'neutral',
  brand: 'brand',
  home: 'home',
  dining: 'dining',
  fitness: 'fitness',
  travel: 'travel',
  neighborhood: 'neighborhood',
  pharmacy: 'pharmacy',
  ride: 'ride',
  grocery: 'grocery',
  vellora: 'vellora',
} as const satisfies { [Context in keyof typeof contextPalettes]: Context };

export const THEME_CONTEXTS = { VELLORA: 'vellora' } as const;

export type ColorMode = keyof typeof colorMode;
export type ColorStatus = keyof typeof statusPalettes;
export type ColorContext = keyof typeof contextPalettes;

export interface ColorOptions {
  mode?: ColorMode;
  status?: ColorStatus;
  context?: ColorContext;
}

export const DEFAULT_THEME_COLOR_OPTIONS = { mode: 'light', status: 'blue', context: 'neutral' } as const;

/** Values of the stored "appTheme" setting. */
export const themeTypes = { Light: 'light', Dark: 'dark', System: 'system' } as const;
export type ThemeType = (typeof themeTypes)[keyof typeof themeTypes];

/** One name for one choice, whichever parts of it were left out. */
export const themeKey = ({ mode, status, context }: ColorOptions) =>
  `${mode || 'light'}-${status || 'blue'}-${context || 'neutral'}`;

/**
 * An explicit light or dark wins. Anything else, such as "system", null or an unknown string,
 * falls through to the current mode: "system" over "dark" gives dark, and with no current mode the
 * result is light.
 */
export function resolveThemeMode(requested?: string | null, current?: string | null): ColorMode {
  if (requested === 'light' || requested === 'dark') return requested;
  return current === 'dark' ? 'dark' : 'light';
}
