import { NavigationBar } from 'expo-navigation-bar';
import { StatusBar } from 'expo-status-bar';
import { setBackgroundColorAsync } from 'expo-system-ui';
import { useEffect } from 'react';
import type { BarStyleProps, SystemBarsProps } from './types';

/** Of several, the one that was drawn last counts. */
export const BarStyle = (props: BarStyleProps) => (
  <>
    <StatusBar {...props} />
    <NavigationBar {...props} />
  </>
);

/** Keeps what the system draws around the app readable on the app's own colors. */
export function SystemBars({ isDark, background }: SystemBarsProps) {
  useEffect(() => {
    setBackgroundColorAsync(background).catch(() => {});
  }, [background]);
  return <BarStyle style={isDark ? 'light' : 'dark'} />;
}
