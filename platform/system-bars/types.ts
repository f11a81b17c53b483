export interface SystemBarsProps {
  isDark: boolean;
  /** The member leaves it to their phone whether the app is dark. */
  followsPhone: boolean;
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
