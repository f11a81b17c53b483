import { PressTarget } from '@kit/controls/press/PressTarget';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

const focusTabBar = () => document.querySelector<HTMLElement>('[data-testid^="tab-"][aria-selected="true"]')?.focus();

/** Leads the keyboard past a long tab to the bar below it. Only the focus brings it into sight. */
export function SkipLink() {
  const [isFocused, setFocused] = useState(false);
  const backgroundColor = useZelkTheme().newTheme.color['element/background/surface'];
  return (
    <PressTarget
      testID="skip-link"
      onFocus={() => setFocused(true)}
      onBlur={() => setFocused(false)}
      onPress={focusTabBar}
      style={[styles.link, { backgroundColor }, !isFocused && styles.hidden]}
    >
      <Label.Sm>Skip to navigation</Label.Sm>
    </PressTarget>
  );
}

const styles = StyleSheet.create({
  /** Above the tab's header. */
  link: { position: 'absolute', zIndex: 2, top: 52, left: 16, padding: 12, borderRadius: 12 },
  hidden: { opacity: 0, pointerEvents: 'none' },
});
