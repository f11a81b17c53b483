/** Opacities by mode, as [light, dark]. The dark mode needs a little more of a state layer to show it. */
export const alphaTokens = {
  'mode/effects/alpha/contrast/contrast-0': [0, 0],
  'mode/effects/alpha/contrast/contrast-25': [0.025, 0.035],
  'mode/effects/alpha/contrast/contrast-50': [0.05, 0.07],
  'mode/effects/alpha/contrast/contrast-100': [0.1, 0.12],
  'mode/effects/alpha/contrast/contrast-200': [0.2, 0.22],
  'mode/effects/alpha/contrast/contrast-300': [0.3, 0.32],
  'mode/effects/alpha/contrast/contrast-400': [0.4, 0.42],
  'mode/effects/alpha/contrast/contrast-500': [0.5, 0.52],
  'mode/effects/alpha/contrast/contrast-800': [0.8, 0.82],
  'mode/effects/alpha/contrast/contrast-1000': [1, 1],
  'mode/effects/alpha/harmony/harmony-100': [0.1, 0.1],
  'mode/effects/alpha/harmony/harmony-400': [0.4, 0.4],
  'mode/effects/alpha/harmony/harmony-600': [0.6, 0.6],
  'mode/effects/alpha/harmony/harmony-1000': [1, 1],
} as const satisfies Record<string, readonly [number, number]>;

export type AlphaToken = keyof typeof alphaTokens;

/** Blur radii of the mobile platform, in points. */
export const blurTokens = {
  'blur-none': 0,
  'blur-xs': 4,
  'blur-sm': 8,
  'blur-md': 16,
  'blur-lg': 24,
  'blur-xl': 40,
} as const;
