import { AccessibilityInfo, Platform } from 'react-native';

/** An iPhone would cut off what it is saying, such as the first of two errors or the title of a step. */
export function announceNews(words: string) {
  if (Platform.OS === 'ios') AccessibilityInfo.announceForAccessibilityWithOptions(words, { queue: true });
  else AccessibilityInfo.announceForAccessibility(words);
}
