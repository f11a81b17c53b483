/*
 * Holds two fixed sets of colors and button styles for a post's benefit, one while it runs and one
 * after it has expired, and picks between them. Callers get the same shared object each time, so
 * it must not be changed in place.
 */
import type { ButtonColor, ButtonTreatment } from '@kit/controls/buttons/vocabulary';
import type { ColorToken } from '@kit/theme/color-tokens';

interface CtaTheme {
  iconColor: ColorToken;
  textColor: ColorToken;
  secondaryTextColor: ColorToken;
  buttonColor: ButtonColor;
  buttonLinkColor: 'primary' | 'context';
  buttonTreatment: ButtonTreatment;
  tileBackgroundColor: ColorToken;
}

export const activeCtaTheme: CtaTheme = {
  iconColor: 'action/foreground/content/on-context-container',
  textColor: 'action/foreground/content/on-context-container',
  secondaryTextColor: 'action/foreground/content/on-context-container',
  buttonColor: 'primary',
  buttonLinkColor: 'primary',
  buttonTreatment: 'solid',
  tileBackgroundColor: 'action/background/context-container',
};

export const expiredCtaTheme: CtaTheme = {
  iconColor: 'element/foreground/content/on-surface-alternate',
  textColor: 'element/foreground/content/on-surface-alternate',
  secondaryTextColor: 'element/foreground/content/on-surface-alternate',
  buttonColor: 'harmony',
  buttonLinkColor: 'context',
  buttonTreatment: 'ghost',
  tileBackgroundColor: 'element/background/container-low',
};

/**
 * Leaving out the argument, or passing undefined, gives the active set.
 */
export const getCtaTheme = (isExpired = false) => (isExpired ? expiredCtaTheme : activeCtaTheme);
