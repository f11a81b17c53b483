import { StatusBar } from 'expo-status-bar';
import { useZelkTheme } from '../theme/ThemeProvider';

interface ZelkSystemBarsProps {
  /** "light" is light text, for dark screens. */
  style?: 'light' | 'dark';
  hidden?: boolean;
}

/** The phone's own bars, in the text color that can be read on the screen's theme. */
export function ZelkSystemBars({ style, hidden }: ZelkSystemBarsProps) {
  const { type } = useZelkTheme();
  return <StatusBar style={style ?? (type === 'light' ? 'dark' : 'light')} hidden={hidden} />;
}
