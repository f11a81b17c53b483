import { TopLayer } from '@platform/top-layer';
import { useEffect, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';

/** The second press of a double press comes within this time. */
export const DOUBLE_PRESS_MS = 350;

let timer: ReturnType<typeof setTimeout> | undefined;
const followers = new Set<() => void>();

function turn(next: typeof timer) {
  clearTimeout(timer);
  timer = next;
  for (const redraw of [...followers]) redraw();
}

/** Call it when a button appears that must not take the second press of what led to it. */
export const raisePressShield = () => turn(setTimeout(() => turn(undefined), DOUBLE_PRESS_MS));

/**
 * For what lies over the page and closes at a press. Its button often covers the page's own, and a double press on "Add
 * tip" must not pay the check.
 */
export function usePressShield(isOpen: boolean) {
  useEffect(() => (isOpen ? raisePressShield : undefined), [isOpen]);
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
