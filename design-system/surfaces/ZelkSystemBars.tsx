import { BarStyle } from '@platform/system-bars';
import { useScreenInFront } from '../sheets/core/use-screen-in-front';
import { useZelkTheme } from '../theme/ThemeProvider';

interface ZelkSystemBarsProps {
  /** "light" is light text, for dark screens. */
  style?: 'light' | 'dark';
  hidden?: boolean;
}

/** The phone's own bars, in colors that can be read on the screen's theme. */
export function ZelkSystemBars({ style, hidden }: ZelkSystemBarsProps) {
  const isDark = useZelkTheme().type !== 'light';
  // The phone follows the newest that is mounted, and a screen stays so beneath the next one.
  return useScreenInFront() ? <BarStyle isDark={isDark} text={style} hidden={hidden} /> : null;
}
