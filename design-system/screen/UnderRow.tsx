import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useIsWidestText } from '../typography/larger-text';

/** The width of a row's icon and the gap beside it. */
const ICON_WIDTH = 52;

/** What belongs to a row with an icon, below its words. In the widest text the row goes without the icon. */
export const UnderRow = ({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) => (
  <View style={[{ paddingLeft: useIsWidestText() ? 0 : ICON_WIDTH }, style]}>{children}</View>
);
