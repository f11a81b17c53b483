export interface SystemBarsProps {
  isDark: boolean;
  /** What shows where the app draws nothing. */
  background: string;
}

export interface BarStyleProps {
  /** The screen is dark, so Android's navigation buttons are light. */
  isDark: boolean;
  /** The status bar's text, where it stands on something else than the screen's color, such as a picture. */
  text?: 'light' | 'dark';
  hidden?: boolean;
}
