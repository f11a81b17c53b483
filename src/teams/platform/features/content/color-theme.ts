import type { ColorThemeRecord } from '@core/services/content/records';
import type { ZelkTheme } from '@kit/theme/theme-object';

/** The editors' colors for the mode that the member sees; nothing where they left them open. */
export function colorsOf(colorTheme: ColorThemeRecord | null | undefined, { type }: Pick<ZelkTheme, 'type'>) {
  const isDark = type === 'dark';
  const background = isDark ? colorTheme?.backgroundColorInverse : colorTheme?.backgroundColor;
  const content = isDark ? colorTheme?.contentColorInverse : colorTheme?.contentColor;
  return { background: background?.hex, content: content?.hex };
}
