import { AccessibilityInfo, Platform } from 'react-native';

/**
 * An iPhone cuts off what it is saying for what comes next. So the second of two errors waits for the first, and both for
 * the title of a step, to which `readFrom` takes the reader in the next task.
 */
export function announceNews(words: string) {
  if (Platform.OS !== 'ios') AccessibilityInfo.announceForAccessibility(words);
  else setTimeout(() => AccessibilityInfo.announceForAccessibilityWithOptions(words, { queue: true }), 0);
}
