import type { IconSizeToken, PaddingToken } from '../../tokens/sizes';
import { Label } from '../../typography/families';

export type ButtonSize = 'large' | 'medium' | 'small' | 'XS';
export type ButtonTreatment = 'solid' | 'outline' | 'ghost';
export type ButtonBehavior = 'fill' | 'hug';
export type ButtonColor =
  | 'primary'
  | 'secondary'
  | 'contrast'
  | 'context'
  | 'destructive'
  | 'harmony'
  | 'material'
  | 'fixed-black'
  | 'fixed-white';

export const LEAST_TOUCH_SIZE = 44;

/** 52 for a screen's own action, 36 in a row. Heights are the least: larger text makes a button grow. */
export const BUTTON_HEIGHT: Record<ButtonSize, number> = { large: 52, medium: 44, small: 36, XS: 28 };

/** How far touches reach beyond a button that is drawn smaller than a fingertip. */
export const touchReach = (height: number) => Math.max(0, (LEAST_TOUCH_SIZE - height) / 2);

type ButtonMetrics = {
  horizontal: PaddingToken;
  vertical: PaddingToken;
  gap: number;
  icon: IconSizeToken;
  Text: (typeof Label)[keyof typeof Label];
};

/**
 * How far a button's words grow with the reader's text size. Above it, “Regenerate” would break on a small phone, and a
 * footer's buttons would take half of the screen.
 */
export const MOST_GROWTH = 2.3;

export const BUTTON_METRICS: Record<ButtonSize, ButtonMetrics> = {
  large: { horizontal: 'padding-5xl', vertical: 'padding-xl', gap: 8, icon: 'content-sm', Text: Label.Lg },
  medium: { horizontal: 'padding-4xl', vertical: 'padding-lg', gap: 8, icon: 'content-xs-h', Text: Label.Md },
  small: { horizontal: 'padding-3xl', vertical: 'padding-sm', gap: 6, icon: 'content-xs', Text: Label.Sm },
  XS: { horizontal: 'padding-xl', vertical: 'padding-xs', gap: 4, icon: 'content-2xs-h', Text: Label.Sm },
};

export const ButtonIconContentSizeMapping: Record<ButtonSize, IconSizeToken> = {
  large: 'content-md',
  medium: 'content-sm',
  small: 'content-xs-h',
  XS: 'content-2xs-h',
};
