import { StatusBar } from 'expo-status-bar';
import { setBackgroundColorAsync } from 'expo-system-ui';
import { useEffect } from 'react';
import type { SystemBarsProps } from './types';

/** Keeps what the system draws around the app readable on the app's own colors. */
export function SystemBars({ isDark, background }: SystemBarsProps) {
  useEffect(() => {
    setBackgroundColorAsync(background).catch(() => {});
  }, [background]);
  return <StatusBar style={isDark ? 'light' : 'dark'} />;
}
