import { useEffect } from 'react';
import { AccessibilityInfo, View } from 'react-native';
import { Body } from '../typography/families';

/** Says why an action failed, next to its button. Renders nothing without a message. */
export function ErrorText({ children: message }: { children?: string }) {
  // Phones don't speak an alert just because it appears.
  useEffect(() => {
    if (message) AccessibilityInfo.announceForAccessibility(message);
  }, [message]);
  if (!message) return null;
  return (
    <View role="alert">
      <Body.Sm color="validation/foreground/content/error">{message}</Body.Sm>
    </View>
  );
}
