import { AccessibilityInfo, Platform } from 'react-native';

/** By then an iPhone's reader has gone to the new step, sheet or cover (`readFrom`), which would cut this off. */
const FOCUS_MOVED_MS = 100;

/** An iPhone would cut off what it is saying, such as the first of two errors. */
export function announceNews(words: string) {
  if (Platform.OS !== 'ios') AccessibilityInfo.announceForAccessibility(words);
  else setTimeout(() => AccessibilityInfo.announceForAccessibilityWithOptions(words, { queue: true }), FOCUS_MOVED_MS);
}
