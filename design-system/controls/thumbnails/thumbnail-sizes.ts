/*
 * Maps each thumbnail size to the tokens and text components for a tile of that size. The stack
 * and the fan index the table by size and resolve its height token against the theme. The Record
 * type makes the compiler refuse a size that has no row.
 */
import type { ContentToken, IconSizeToken, RadiusToken, StrokeToken } from '../../tokens/sizes';
import { Body, Heading, Label } from '../../typography/families';

export type ThumbnailSize = 'xs' | 'xs-h' | 'sm' | 'md' | 'lg' | 'lg-h' | 'xl' | '2xl' | '3xl';

/**
 * The type of one Body member stands for the rest, so Label and Heading members must be assignable
 * to it too.
 */
type TextMember = (typeof Body)['Xs'];

export interface ThumbnailSizeConfig {
  height: ContentToken;
  radius: RadiusToken;
  stroke: StrokeToken;
  /** The three smallest tiles have no room for a second line above. */
  firstText?: TextMember;
  secondText: TextMember;
  iconSize: IconSizeToken;
}

/**
 * Arguments go by position, so rows without a first text pass undefined to keep the later columns
 * in place.
 */
const row = (
  height: ContentToken,
  radius: RadiusToken,
  stroke: StrokeToken,
  firstText: TextMember | undefined,
  secondText: TextMember,
  iconSize: IconSizeToken,
): ThumbnailSizeConfig => ({ height, radius, stroke, firstText, secondText, iconSize });

export const THUMBNAIL_SIZE_CONFIG: Record<ThumbnailSize, ThumbnailSizeConfig> = {
  xs: row('content-md', 'radius-3xs', 'stroke-sm', undefined, Label.Xs, 'icon-sm'),
  'xs-h': row('content-lg', 'radius-2xs', 'stroke-sm', undefined, Label.Xs, 'icon-sm'),
  sm: row('content-xl', 'radius-xs', 'stroke-sm', undefined, Label.Xs, 'content-sm'),
  md: row('content-2xl', 'radius-xs', 'stroke-sm', Body.Xs, Label.Sm, 'icon-lg'),
  lg: row('content-3xl', 'radius-md', 'stroke-lg', Body.Sm, Label.Sm, 'icon-lg'),
  'lg-h': row('content-4xl', 'radius-md', 'stroke-lg', Body.Sm, Label.Sm, 'icon-lg'),
  xl: row('content-5xl', 'radius-md', 'stroke-xl', Body.Md, Label.Lg, 'icon-xl'),
  '2xl': row('content-7xl', 'radius-lg', 'stroke-xl', Body.Md, Label.Lg, 'icon-xl'),
  '3xl': row('content-9xl', 'radius-lg', 'stroke-xl', Body.Lg, Heading.Lg, 'icon-3xl'),
};
