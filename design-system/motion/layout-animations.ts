import type { LayoutAnimationConfig } from 'react-native';

/** Presets for the next change of layout: hand one to the platform just before the state changes. */
const preset = (duration: number, fades: 'both' | 'creating'): LayoutAnimationConfig => ({
  duration,
  create: { type: 'easeInEaseOut', property: 'opacity' },
  update: { type: 'easeInEaseOut' },
  ...(fades === 'both' && { delete: { type: 'easeInEaseOut', property: 'opacity' } }),
});

export const easeInEaseOut = preset(250, 'both');
/** For lists that are replaced while typing: old rows go at once. */
export const easeNoDelete = preset(250, 'creating');
export const slowEaseInEaseOut = preset(400, 'both');
