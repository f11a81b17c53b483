/**
 * Every color that does not follow the context, as [light, dark].
 * Alpha steps are written in thousandths: scrim-black-400 is black at 40 %.
 */
export const baseColors = {
  'element/background/surface': ['#FFFFFF', '#15181E'],
  'element/background/surface-bright': ['#FFFFFF', '#1A1E25'],
  'element/background/surface-dim': ['#EFEDE7', '#08090C'],
  'element/background/section': ['#FAF9F6', '#0D0F13'],
  'element/background/card': ['#FFFFFF', '#15181E'],
  'element/background/container-lowest': ['#FFFFFF', '#12151A'],
  'element/background/container-low': ['#F6F4EF', '#1A1E25'],
  'element/background/container': ['#F0EDE6', '#20252E'],
  'element/background/container-high': ['#E8E4DB', '#2A303B'],
  'element/background/container-highest': ['#DDD8CC', '#373E4B'],
  'element/background/inverse/inverse-surface': ['#15181F', '#F5F3EE'],
  'element/background/inverse/inverse-container': ['#2A2F3A', '#DDD8CC'],

  'element/foreground/content/on-surface': ['#15181F', '#F3F1EC'],
  'element/foreground/content/on-surface-alternate': ['#5C616C', '#A4A9B5'],
  'element/foreground/content/inverse/inverse-on-surface': ['#F5F3EE', '#15181F'],
  'element/foreground/content/inverse/inverse-on-surface-alternate': ['#A9AEB9', '#5C616C'],
  'element/foreground/contour/divider': ['#E9E5DC', '#242932'],
  'element/foreground/contour/outline': ['#8F897B', '#5A6270'],
  'element/foreground/contour/outline-alternate': ['#DDD8CC', '#323945'],
  'element/foreground/contour/outline-container': ['#E9E5DC', '#242932'],
  'element/foreground/contour/outline-highlight': ['#FFFFFF', '#373E4B'],

  'action/background/primary': ['#15181F', '#F3F1EC'],
  'action/background/primary-container': ['#EAE6DD', '#2A303B'],
  'action/background/secondary': ['#EAE6DD', '#262C36'],
  'action/background/secondary-container': ['#F0EDE6', '#20252E'],
  'action/background/inverse/inverse-primary': ['#F5F3EE', '#15181F'],
  'action/fixed/primary-fixed-dim': ['#15181F', '#15181F'],
  'action/fixed/secondary-fixed-bright': ['#F3F1EC', '#F3F1EC'],
  'action/fixed/secondary-fixed-dim': ['#5C616C', '#5C616C'],
  'action/foreground/content/primary': ['#15181F', '#F3F1EC'],
  'action/foreground/content/secondary': ['#5C616C', '#A4A9B5'],
  'action/foreground/content/on-primary': ['#FFFFFF', '#15181F'],
  'action/foreground/content/on-primary-container': ['#15181F', '#F3F1EC'],
  'action/foreground/content/on-secondary': ['#15181F', '#F3F1EC'],
  'action/foreground/content/on-secondary-container': ['#15181F', '#F3F1EC'],
  'action/foreground/contour/control': ['#8F897B', '#6B7382'],
  'action/foreground/contour/outline-primary': ['#15181F', '#F3F1EC'],
  'action/foreground/contour/outline-secondary': ['#C9C3B4', '#454D5B'],

  'validation/background/error': ['#B3261E', '#FF9F95'],
  'validation/background/error-container': ['#FCEBE8', '#3A1714'],
  'validation/background/success': ['#17694A', '#79D3A6'],
  'validation/background/success-container': ['#E4F3EB', '#11291F'],
  'validation/background/warning-container': ['#FBF0DB', '#2E2110'],
  'validation/foreground/content/error': ['#B3261E', '#FF9F95'],
  'validation/foreground/content/success': ['#17694A', '#79D3A6'],
  'validation/foreground/content/warning': ['#8A5300', '#F2BE62'],
  'validation/foreground/content/on-error-container': ['#7E1A14', '#FFC9C3'],
  'validation/foreground/content/on-success-container': ['#0F4A34', '#B4E8CD'],
  'validation/foreground/content/on-warning-container': ['#643C00', '#F9DBA5'],
  'validation/foreground/contour/outline-error': ['#B3261E', '#FF9F95'],

  'visual/accent/accent-primary': ['#2447F0', '#8DA2FF'],
  'visual/accent/accent-secondary': ['#B07A2A', '#E3B566'],
  'visual/accent/accent-error': ['#D6453B', '#F0766C'],
  'visual/accent/accent-success': ['#2A8C64', '#4DB888'],
  'visual/accent/accent-warning': ['#C77F12', '#E5A63C'],
  'visual/accent/shadow': ['#2B2418', '#000000'],

  'visual/background/scrim-black': ['#000000', '#000000'],
  'visual/background/scrim-white': ['#FFFFFF', '#FFFFFF'],
  'visual/background/scrim-contrast': ['#15181F', '#F3F1EC'],
  'visual/background/material/overlay/sheer': ['#FFFFFF3D', '#15181E3D'],
  'visual/background/material/overlay/ultrathin': ['#FFFFFF66', '#15181E66'],
  'visual/background/material/overlay/thin': ['#FFFFFF8F', '#15181E8F'],
  'visual/background/material/overlay/regular': ['#FFFFFFB8', '#15181EB8'],
  'visual/background/material/overlay/thick': ['#FFFFFFD6', '#15181ED6'],
  'visual/background/material/overlay/ultrathick': ['#FFFFFFEB', '#15181EEB'],
  'visual/background/material/overlay/solid': ['#FFFFFF', '#15181E'],

  'visual/brand/core/zelk-blue': ['#2447F0', '#2447F0'],
  'visual/brand/alt/zelk-fallow': ['#C6A566', '#C6A566'],
  'visual/brand/alt/zelk-flame': ['#DF5A33', '#DF5A33'],
  'visual/brand/alt/zelk-juniper': ['#1F6E54', '#1F6E54'],
  'visual/brand/alt/zelk-navy': ['#101C52', '#101C52'],
  'visual/fixed/neutral/neutral-fixed-bright': ['#F5F3EE', '#F5F3EE'],
  'visual/fixed/neutral/neutral-fixed-muted': ['#5C616C', '#5C616C'],
  'visual/fixed/neutral/neutral-fixed-white': ['#FFFFFF', '#FFFFFF'],
  'visual/fixed/validation/error-fixed-muted': ['#B3261E', '#B3261E'],
  'visual/fixed/validation/error-fixed-soft': ['#FFC0B8', '#FFC0B8'],
  'visual/fixed/validation/success-fixed-muted': ['#17694A', '#17694A'],
  'visual/fixed/validation/success-fixed-soft': ['#A6DFC3', '#A6DFC3'],
  'visual/fixed/validation/warning-fixed-muted': ['#8A5300', '#8A5300'],
  'visual/fixed/validation/warning-fixed-soft': ['#F6D391', '#F6D391'],
  'visual/foreground/content/on-scrim-black': ['#FFFFFF', '#FFFFFF'],
  'visual/foreground/content/on-scrim-black-alternate': ['#D9DBE0', '#D9DBE0'],
  'visual/foreground/content/on-scrim-white': ['#15181F', '#15181F'],
} as const satisfies Record<string, readonly [string, string]>;

/** Scrims that come in alpha steps. Contrast stands out from the page, harmony melts into it. */
export const scrimSteps = {
  black: [0, 25, 50, 100, 200, 300, 400, 500, 800, 1000],
  white: [0, 25, 50, 100, 200, 300, 400, 500, 800, 1000],
  contrast: [25, 50, 100, 200, 300, 400],
  harmony: [0, 100, 400, 600, 1000],
} as const;

export const scrimBases = {
  black: ['#000000', '#000000'],
  white: ['#FFFFFF', '#FFFFFF'],
  contrast: ['#15181F', '#F3F1EC'],
  harmony: ['#FFFFFF', '#0D0F13'],
} as const satisfies Record<keyof typeof scrimSteps, readonly [string, string]>;

type ScrimName = keyof typeof scrimSteps;
export type ScrimColorToken = {
  [Name in ScrimName]: `visual/background/scrim/scrim-${Name}-alpha/scrim-${Name}-${(typeof scrimSteps)[Name][number]}`;
}[ScrimName];

/** Status (member-tier) palettes, as [light, dark]. */
export const statusPalettes = {
  blue: {
    'element/foreground/content/on-surface-status': ['#2447F0', '#8DA2FF'],
    'action/background/status-container': ['#E9EDFF', '#1B2347'],
    'action/background/inverse/inverse-status': ['#8DA2FF', '#2447F0'],
    'action/foreground/content/on-status-container': ['#16299A', '#C9D2FF'],
    'action/foreground/contour/outline-status': ['#2447F0', '#8DA2FF'],
    'visual/fixed/status/vantor-fixed-pale': ['#EDE4D0', '#EDE4D0'],
  },
} as const satisfies Record<string, Record<string, readonly [string, string]>>;

export type StatusColorToken = keyof (typeof statusPalettes)['blue'];
