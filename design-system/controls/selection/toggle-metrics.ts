import type { ColorToken } from '../../theme/color-tokens';
import type { ZelkTheme } from '../../theme/theme-object';
import type { ContentToken } from '../../tokens/sizes';

export type ToggleSize = 'small' | 'medium' | 'large';
export type ToggleColor = 'primary' | 'context';

const thumbs = { small: 'content-sm', medium: 'content-md', large: 'content-lg' } as const satisfies Record<
  ToggleSize,
  ContentToken
>;

export const getThumbSize = (size: ToggleSize): ContentToken => thumbs[size];

export function getTrackWidth(size: ToggleSize, theme: ZelkTheme) {
  const { dimensions, space } = theme.newTheme;
  if (size === 'small') return dimensions['content-sm'] * 2;
  const travel = size === 'medium' ? dimensions['content-sm'] : dimensions['content-md'];
  return dimensions[thumbs[size]] + travel + space.padding['padding-2xs'];
}

/** The track's color while off and while on. */
export const getBackgroundColor = (color: ToggleColor): [off: ColorToken, on: ColorToken] => [
  'action/foreground/content/secondary',
  color === 'context' ? 'action/foreground/content/context' : 'action/foreground/content/primary',
];

export const getThumbColor = (onSurface: boolean, theme: ZelkTheme) =>
  theme.newTheme.color[onSurface ? 'element/foreground/content/on-surface' : 'action/foreground/content/on-primary'];
