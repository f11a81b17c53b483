import { type ComponentRef, createContext } from 'react';
import type { HostInstance, ScrollView } from 'react-native';

/** Higher up, a view lies behind the head of the screen, or beyond it. */
const HEAD_HEIGHT = 120;

/** Leads to a view that the member has scrolled past, in the page or home tab around it. */
export const ScrollUpToContext = createContext<(view: HostInstance) => void>(() => {});

/** Leads to the end of the page around it, where what the member has just added may lie out of sight. */
export const ScrollToEndContext = createContext(() => {});

export function scrollUpTo(view: HostInstance, scrollView: ComponentRef<typeof ScrollView> | null) {
  const content = scrollView?.getInnerViewRef();
  if (!content) return;
  view.measureInWindow((_left, top) => {
    if (top >= HEAD_HEIGHT) return;
    const scroll = (_: number, y: number) => scrollView?.scrollTo({ y: Math.max(y - HEAD_HEIGHT, 0), animated: false });
    // Measuring fails once the view is gone.
    view.measureLayout(content, scroll, () => {});
  });
}
