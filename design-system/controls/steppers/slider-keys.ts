import type { AccessibilityActionEvent } from 'react-native';
import { type SliderRange, stepBy } from './slider-steps';

/** An iPhone's reader lets the member swipe up and down on what has this role. It doesn't for `role="slider"`. */
export const SLIDER_ROLE: object = { accessibilityRole: 'adjustable' };

/** A phone's reader moves a slider by its actions, not by keys. */
export function slideByKeys(value: number, range: SliderRange, change: (value: number) => void): object {
  return {
    accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
    onAccessibilityAction: ({ nativeEvent }: AccessibilityActionEvent) =>
      change(stepBy(value, nativeEvent.actionName === 'increment' ? 1 : -1, range)),
  };
}
