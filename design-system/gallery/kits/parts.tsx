/*
 * Holds the small layout pieces the kit pages share: a line of status text, a framed window and a
 * wrapping row of controls. The frame and the row take their styles from one themed sheet.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { createThemedStyleSheet, useThemedStyles } from '../../styles/themed-style-sheet';
import { Body } from '../../typography/families';

/** Reports what a kit just did. */
export const Outcome = ({ children }: { children: string }) => (
  <Body.Sm aria-live="polite" color="element/foreground/content/on-surface-alternate">
    {children}
  </Body.Sm>
);

/** A rounded window for content that fills its space. */
export function Frame({ height, children }: { height: number; children: ReactNode }) {
  // The height must come from the caller, because content that fills the frame absolutely gives it
  // none. Hidden overflow cuts that content to the rounded corners.
  return <View style={[useThemedStyles(sheet).frame, { height }]}>{children}</View>;
}

export function Actions({ children }: { children: ReactNode }) {
  return <View style={useThemedStyles(sheet).actions}>{children}</View>;
}

/**
 * Strings starting with `theme:` name color tokens, so the sheet is read through `useThemedStyles`
 * and not directly.
 */
const sheet = createThemedStyleSheet({
  frame: {
    overflow: 'hidden',
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'theme:element/foreground/contour/outline-container',
    backgroundColor: 'theme:element/background/container',
  },
  actions: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
});
