import type { ReactNode } from 'react';
import { View } from 'react-native';
import { growWithText } from '../press/grow-with-text';

/** Centres a mark beside the first line of a text. */
export function BesideLine({ lineHeight, children }: { lineHeight: number; children: ReactNode }) {
  return (
    <View style={{ height: growWithText(lineHeight), justifyContent: 'center', pointerEvents: 'none' }}>
      {children}
    </View>
  );
}
