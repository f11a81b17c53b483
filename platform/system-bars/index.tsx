import { StatusBar } from 'expo-status-bar';
import { setBackgroundColorAsync } from 'expo-system-ui';
import { useEffect, useId, useSyncExternalStore } from 'react';
import { Appearance } from 'react-native';
import { setNavigationButtons } from './navigation-buttons';
import type { BarStyleProps, SystemBarsProps } from './types';

/** What each screen that colors the bars asks for, the newest last. */
const screens = new Map<string, Required<Pick<BarStyleProps, 'isDark' | 'text'>>>();
const followers = new Set<() => void>();

const getNewest = () => [...screens.values()].at(-1);

function followNewest() {
  setNavigationButtons(getNewest()?.isDark ? 'light' : 'dark');
  for (const follow of followers) follow();
}

function subscribe(follow: () => void) {
  followers.add(follow);
  return () => void followers.delete(follow);
}

/** For the navigator: an iPhone asks its screens for the color of the status bar's text, and never the `StatusBar` below. */
export const useStatusBarText = () => useSyncExternalStore(subscribe, () => getNewest()?.text);

export function BarStyle({ isDark, text = isDark ? 'light' : 'dark', hidden }: BarStyleProps) {
  const id = useId();
  useEffect(() => {
    // One that changes keeps its place.
    screens.set(id, { isDark, text });
    followNewest();
  }, [id, isDark, text]);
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
