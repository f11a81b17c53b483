import { useContext } from 'react';
import { initialWindowMetrics, SafeAreaInsetsContext } from 'react-native-safe-area-context';

export interface SafeInsets {
  top: number;
  bottom: number;
}

export interface SafeInsetOptions {
  /** Takes the place of the device's values. */
  override?: Partial<SafeInsets>;
  /** Added to them. */
  additionalInsets?: Partial<SafeInsets>;
}

const NONE: SafeInsets = { top: 0, bottom: 0 };

/** What the status bar and the home indicator cover. */
export function useZelkSafeInsets({ override, additionalInsets }: SafeInsetOptions = {}): SafeInsets {
  const device = useContext(SafeAreaInsetsContext) ?? initialWindowMetrics?.insets ?? NONE;
  return {
    top: (override?.top ?? device.top) + (additionalInsets?.top ?? 0),
    bottom: (override?.bottom ?? device.bottom) + (additionalInsets?.bottom ?? 0),
  };
}
