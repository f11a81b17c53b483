import type { AccessibilityActionEvent } from 'react-native';
import { type SliderRange, stepBy } from './slider-steps';

/** A phone's reader moves a slider by its actions, not by keys. */
export function slideByKeys(value: number, range: SliderRange, change: (value: number) => void): object {
  return {
    accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
    onAccessibilityAction: ({ nativeEvent }: AccessibilityActionEvent) =>
      change(stepBy(value, nativeEvent.actionName === 'increment' ? 1 : -1, range)),
  };
}
