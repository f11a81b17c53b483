import type { ReactNode } from 'react';
import { KeyboardAvoidingView, type ViewStyle } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

/** An Android window no longer shrinks for the keyboard, so the app itself does: every field and button stays in sight. */
export const GestureRoot = ({ style, children }: { style: ViewStyle; children: ReactNode }) => (
  <GestureHandlerRootView style={style}>
    <KeyboardAvoidingView behavior="padding" style={style}>
      {children}
    </KeyboardAvoidingView>
  </GestureHandlerRootView>
);
