import { StatusBar } from 'expo-status-bar';
import { setBackgroundColorAsync } from 'expo-system-ui';
import { useEffect, useId } from 'react';
import { Appearance } from 'react-native';
import { setNavigationButtons } from './navigation-buttons';
import type { BarStyleProps, SystemBarsProps } from './types';

/** Whether each screen that colors the buttons is dark, the newest last. */
const screens = new Map<string, boolean>();

const followNewest = () => setNavigationButtons([...screens.values()].at(-1) ? 'light' : 'dark');

export function BarStyle({ isDark, text = isDark ? 'light' : 'dark', hidden }: BarStyleProps) {
  const id = useId();
  useEffect(() => {
    // One that changes keeps its place.
    screens.set(id, isDark);
    followNewest();
  }, [id, isDark]);
  useEffect(
    () => () => {
      screens.delete(id);
      followNewest();
    },
    [id],
  );
  return <StatusBar style={text} hidden={hidden} />;
}

/** Keeps what the system draws around and over the app in the app's own colors. */
export function SystemBars({ isDark, followsPhone, background }: SystemBarsProps) {
  const scheme = isDark ? 'dark' : 'light';
  // For its keyboard, dialogs and pickers.
  useEffect(() => Appearance.setColorScheme(followsPhone ? 'auto' : scheme), [followsPhone, scheme]);
  useEffect(() => {
    setBackgroundColorAsync(background).catch(() => {});
  }, [background]);
  return <BarStyle isDark={isDark} />;
}
