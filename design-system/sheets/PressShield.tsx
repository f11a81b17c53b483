import { TopLayer } from '@platform/top-layer';
import { useEffect, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { DOUBLE_PRESS_MS } from '../controls/press/double-press';

let timer: ReturnType<typeof setTimeout> | undefined;
const followers = new Set<() => void>();

function turn(next: typeof timer) {
  clearTimeout(timer);
  timer = next;
  for (const redraw of [...followers]) redraw();
}

const raise = () => turn(setTimeout(() => turn(undefined), DOUBLE_PRESS_MS));

/** For what lies over the page and closes at a press: the second one of a double press must reach nothing beneath it. */
export function usePressShield(isOpen: boolean) {
  useEffect(() => (isOpen ? raise : undefined), [isOpen]);
}

function follow(redraw: () => void) {
  followers.add(redraw);
  return () => void followers.delete(redraw);
}

const isRaised = () => timer !== undefined;

/** Takes the presses that must not reach the page. The app mounts it once, near its root. */
export function PressShield() {
  if (!useSyncExternalStore(follow, isRaised, isRaised)) return null;
  return (
    <TopLayer>
      <View aria-hidden style={StyleSheet.absoluteFill} />
    </TopLayer>
  );
}
