import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

export interface SlotProps {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** The plain container of one item of a section. */
export function Slot({ children, style, testID }: SlotProps) {
  return (
    <View style={style} testID={testID}>
      {children}
    </View>
  );
}
