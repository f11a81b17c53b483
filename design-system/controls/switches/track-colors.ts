import type { ZelkTheme } from '../../theme/theme-object';

/** What is chosen lies nearer to the light than its track: white on a light page, a paler ink on a dark one. */
export function trackColors({ type, newTheme: { color } }: ZelkTheme) {
  return type === 'light'
    ? { track: color['element/background/container-high'], raised: color['element/background/surface-bright'] }
    : { track: color['element/background/container'], raised: color['element/background/container-highest'] };
}
