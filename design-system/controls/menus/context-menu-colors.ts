import type { ColorToken } from '../../theme/color-tokens';
import type { ZelkTheme } from '../../theme/theme-object';

export type ContextMenuVariant = 'primary' | 'secondary' | 'context' | 'material';

export const contextMenuColorMap: Record<ContextMenuVariant, { background?: ColorToken; border: ColorToken }> = {
  primary: { background: 'action/background/primary', border: 'action/foreground/contour/outline-primary' },
  secondary: { background: 'action/background/secondary', border: 'action/foreground/contour/outline-secondary' },
  context: { background: 'action/background/context-container', border: 'action/foreground/contour/outline-context' },
  material: { border: 'visual/background/scrim/scrim-contrast-alpha/scrim-contrast-50' },
};

export function getContextMenuBackgroundColor(theme: ZelkTheme, variant: ContextMenuVariant) {
  const { background } = contextMenuColorMap[variant];
  return background && theme.newTheme.color[background];
}

export const getContextMenuBorderColor = (theme: ZelkTheme, variant: ContextMenuVariant) =>
  theme.newTheme.color[contextMenuColorMap[variant].border];
