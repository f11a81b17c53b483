import { BarStyle } from '@platform/system-bars';
import { useZelkTheme } from '../theme/ThemeProvider';

interface ZelkSystemBarsProps {
  /** "light" is light text, for dark screens. */
  style?: 'light' | 'dark';
  hidden?: boolean;
}

/** The phone's own bars, in colors that can be read on the screen's theme. */
export const ZelkSystemBars = ({ style, hidden }: ZelkSystemBarsProps) => (
  <BarStyle isDark={useZelkTheme().type !== 'light'} text={style} hidden={hidden} />
);
