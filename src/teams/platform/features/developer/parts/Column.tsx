import { LAYOUT } from '@kit/tokens/sizes';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

/** The scrolling content of a developer screen. */
export function Column({ children }: { children: ReactNode }) {
  return (
    <ScrollView tabIndex={0} keyboardShouldPersistTaps="handled" contentContainerStyle={columnStyles.content}>
      {children}
    </ScrollView>
  );
}

export const columnStyles = StyleSheet.create({
  content: {
    flexGrow: 1,
    gap: 24,
    width: '100%',
    maxWidth: LAYOUT.maxWidth.compact,
    alignSelf: 'center',
    paddingTop: 12,
    paddingBottom: 32,
    paddingHorizontal: LAYOUT.body['margin-standard'],
  },
  /** For lists that bring their own rows. */
  list: { paddingBottom: 32, paddingHorizontal: LAYOUT.body['margin-standard'] },
});
