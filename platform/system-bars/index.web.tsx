import { useLayoutEffect } from 'react';
import type { BarStyleProps, SystemBarsProps } from './types';

/** A browser colors its own bar. */
export const BarStyle = (_props: BarStyleProps) => null;

/** The browser's own parts around the page: its bar, its scroll bars, the page behind the app. */
export function SystemBars({ isDark, background }: SystemBarsProps) {
  useLayoutEffect(() => {
    document.documentElement.style.colorScheme = isDark ? 'dark' : 'light';
    document.body.style.backgroundColor = background;
    for (const meta of document.querySelectorAll('meta[name="theme-color"]')) meta.setAttribute('content', background);
  }, [isDark, background]);
  return null;
}
