import { NavigationContext } from '@react-navigation/native';
import { use, useEffect } from 'react';
import { AccessibilityInfo } from 'react-native';

/** The heading that each open screen has shown last. Its steps may each draw a page of their own. */
const lastHeadings = new WeakMap<object, string>();

/**
 * Draws nothing, but has a phone's screen reader say the heading of the next step that a screen shows in place of the one
 * before: it reads new screens by itself, and would stay at "Continue" here without a word.
 */
export function StepAnnouncement({ heading }: { heading: string }) {
  const navigation = use(NavigationContext);
  useEffect(() => {
    if (!navigation) return;
    const before = lastHeadings.get(navigation);
    lastHeadings.set(navigation, heading);
    if (before && before !== heading && navigation.isFocused()) AccessibilityInfo.announceForAccessibility(heading);
  }, [navigation, heading]);
  return null;
}
