import { AccessibilityInfo } from 'react-native';

/** Has a screen reader say a text without moving the focus. */
export function announce(text: string) {
  AccessibilityInfo.announceForAccessibility(text);
}
