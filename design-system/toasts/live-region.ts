import { AccessibilityInfo } from 'react-native';

/** Phones have a screen reader say a toast when asked to. */
export const liveRegion = {};

export function sayToast(text: string) {
  if (text) AccessibilityInfo.announceForAccessibility(text);
}
