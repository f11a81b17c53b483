import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Screen } from 'react-native-screens';

interface Props {
  isFocused: boolean;
  children: ReactNode;
}

/** One tab's place. A tab that is not shown is taken off the screen and stops drawing. */
export function TabScene({ isFocused, children }: Props) {
  return (
    <Screen activityState={isFocused ? 2 : 0} freezeOnBlur shouldFreeze={!isFocused} style={StyleSheet.absoluteFill}>
      {children}
    </Screen>
  );
}
