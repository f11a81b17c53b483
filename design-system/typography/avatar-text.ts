import type { ColorToken } from '../theme/color-tokens';
import type { ContentToken } from '../tokens/sizes';
import { Heading, Label } from './families';

const sizes: Record<string, ContentToken> = {
  '2xs': 'content-sm',
  xs: 'content-md',
  small: 'content-xl',
  medium: 'content-2xl',
  large: 'content-3xl',
  xl: 'content-4xl',
  '2xl': 'content-5xl',
  '3xl': 'content-6xl',
};

export const getSize = (size?: string): ContentToken => sizes[size ?? ''] ?? 'content-3xl';

export const getColor = (hasImage: boolean): ColorToken =>
  hasImage ? 'element/background/container-lowest' : 'action/background/secondary-container';

/** The text of the initials; a size that is not listed takes that of "large". */
export const LabelMapping = {
  '2xs': Label.Xs,
  xs: Label.Sm,
  small: Label.Sm,
  medium: Label.Sm,
  large: Label.Md,
  xl: Heading.Md,
  '2xl': Heading.Md,
  '3xl': Heading.Lg,
} as const;
