import { BarStyle } from '@platform/system-bars';
import type { BarStyleProps } from '@platform/system-bars/types';
import { useZelkTheme } from '../theme/ThemeProvider';

/** The phone's own bars, readable on the screen's theme. `style` "light" is light text, for dark screens. */
export function ZelkSystemBars({ style, hidden }: Partial<BarStyleProps>) {
  const { type } = useZelkTheme();
  return <BarStyle style={style ?? (type === 'light' ? 'dark' : 'light')} hidden={hidden} />;
}
