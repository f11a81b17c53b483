export interface SystemBarsProps {
  isDark: boolean;
  /** What shows where the app draws nothing. */
  background: string;
}

export interface BarStyleProps {
  /** The color of the status bar's text and of Android's navigation buttons. */
  style: 'light' | 'dark';
  hidden?: boolean;
}
