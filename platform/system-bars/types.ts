export interface SystemBarsProps {
  isDark: boolean;
  /** What shows where the app draws nothing. */
  background: string;
}
