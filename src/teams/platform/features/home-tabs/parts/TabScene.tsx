import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Screen, ScreenContainer } from 'react-native-screens';

interface Props {
  isFocused: boolean;
  children: ReactNode;
}

/** Around all tabs: a phone takes a tab off the screen only when it lies in here. */
export const TabScenes = ({ children }: { children: ReactNode }) => (
  <ScreenContainer hasTwoStates style={StyleSheet.absoluteFill}>
    {children}
  </ScreenContainer>
);

/**
 * One tab's place. A tab that is not shown is taken off the screen. The library could also freeze it (`freezeOnBlur`), but
 * with three frozen tabs React never stops trying to draw them.
 */
export function TabScene({ isFocused, children }: Props) {
  return (
    <Screen activityState={isFocused ? 2 : 0} style={StyleSheet.absoluteFill}>
      {children}
    </Screen>
  );
}
