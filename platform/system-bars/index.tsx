import { StatusBar } from 'expo-status-bar';
import { setBackgroundColorAsync } from 'expo-system-ui';
import { useEffect } from 'react';
import { setNavigationButtons } from './navigation-buttons';
import type { BarStyleProps, SystemBarsProps } from './types';

/** The screens that set the color of the buttons, the newest last. */
const screens: { isDark: boolean }[] = [];

const followNewest = () => setNavigationButtons(screens.at(-1)?.isDark ? 'light' : 'dark');

export function BarStyle({ isDark, text = isDark ? 'light' : 'dark', hidden }: BarStyleProps) {
  useEffect(() => {
    const screen = { isDark };
    screens.push(screen);
    followNewest();
    return () => {
      screens.splice(screens.indexOf(screen), 1);
      followNewest();
    };
  }, [isDark]);
  return <StatusBar style={text} hidden={hidden} />;
}

/** Keeps what the system draws around the app readable on the app's own colors. */
export function SystemBars({ isDark, background }: SystemBarsProps) {
  useEffect(() => {
    setBackgroundColorAsync(background).catch(() => {});
  }, [background]);
  return <BarStyle isDark={isDark} />;
}
