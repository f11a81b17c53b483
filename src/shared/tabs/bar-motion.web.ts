import { useReducedMotion } from '@kit/motion/reduced-motion';
import { useEffect, useSyncExternalStore } from 'react';
import { View, type ViewStyle } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import { MIN_NAV_SCALE, type ShrinkState, scrollShrinkIntent } from './scroll-shrink';

/** The browser moves the bar by itself, so that the library for motion need not be there for the first screen. */
export const BarView = View;

type Listener<Value> = (value: Value) => void;

/** What the home tabs use of a shared value. */
export function makeMutable<Value>(initial: Value): SharedValue<Value> {
  let current = initial;
  const listeners = new Map<number, Listener<Value>>();
  return {
    get: () => current,
    set(next: Value | ((value: Value) => Value)) {
      current = typeof next === 'function' ? (next as (value: Value) => Value)(current) : next;
      for (const listener of listeners.values()) listener(current);
    },
    addListener: (id: number, listener: Listener<Value>) => listeners.set(id, listener),
    removeListener: (id: number) => listeners.delete(id),
  } as unknown as SharedValue<Value>;
}

/** One scale for the bar and every view that shrinks with it. */
export const navBarScale = makeMutable(1);

export function setNavShrunk(shrunk: boolean) {
  const scale = shrunk ? MIN_NAV_SCALE : 1;
  if (navBarScale.get() !== scale) navBarScale.set(scale);
}

let lastListener = 0;

function listen<Value>(value: SharedValue<Value>, listener: Listener<Value>) {
  lastListener += 1;
  const id = lastListener;
  value.addListener(id, listener);
  return () => value.removeListener(id);
}

const moving = {
  transitionProperty: 'transform',
  transitionDuration: '300ms',
  transitionTimingFunction: 'cubic-bezier(0.16, 1, 0.3, 1)',
} as unknown as ViewStyle;

const onScale = (notify: () => void) => listen(navBarScale, notify);

export function useNavBarScaleStyle(): ViewStyle {
  const scale = useSyncExternalStore(onScale, navBarScale.get, navBarScale.get);
  return { transform: [{ scale }], ...(!useReducedMotion() && moving) };
}

/** The bar makes room while the member reads on, and is back when they come back. */
export function useShrinkWhileScrolling(scrollY: SharedValue<number>, scrollMaxY: SharedValue<number>) {
  useEffect(() => {
    let shrink: ShrinkState = { lastY: 0, acc: 0 };
    return listen(scrollY, (offset) => {
      const { state, intent } = scrollShrinkIntent(shrink, offset, scrollMaxY.get());
      shrink = state;
      if (intent) setNavShrunk(intent === 'shrink');
    });
  }, [scrollY, scrollMaxY]);
}

/** Moves the mark behind the selected tab, counted in tabs. */
export function useMarkStyle(place: number): ViewStyle {
  return { transform: [{ translateX: `${place * 100}%` }], ...(!useReducedMotion() && moving) };
}
