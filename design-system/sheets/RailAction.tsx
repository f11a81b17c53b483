import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Button, type MainButtonProps } from '../controls/buttons/Button';
import { ErrorText } from '../screen/ErrorText';
import { useZelkTheme } from '../theme/ThemeProvider';
import { LAYOUT } from '../tokens/sizes';

export interface RailActionProps {
  hasBorder?: boolean;
  /** "center" keeps the button as wide as its label; otherwise it fills the rail. */
  alignment?: 'center' | (string & {});
  style?: StyleProp<ViewStyle>;
  leftButton: MainButtonProps;
  /** Why the last press failed. */
  error?: string;
  /** What belongs to the button, such as a box to check first. */
  children?: ReactNode;
}

/** The action along a sheet's foot. */
export function RailAction({ hasBorder = false, alignment, style, leftButton, error, children }: RailActionProps) {
  const { newTheme } = useZelkTheme();
  const isCentred = alignment === 'center';
  return (
    <View
      style={[
        styles.rail,
        hasBorder && [styles.border, { borderTopColor: newTheme.color['element/foreground/contour/divider'] }],
        isCentred && styles.centred,
        style,
      ]}
    >
      {children}
      <ErrorText isTriedAgain={leftButton.isLoading}>{error}</ErrorText>
      <Button size="large" behavior={isCentred ? 'hug' : 'fill'} {...leftButton} />
    </View>
  );
}

const styles = StyleSheet.create({
  rail: {
    gap: 8,
    paddingTop: LAYOUT.rail['inset-top-horizontal'],
    paddingBottom: LAYOUT.rail['inset-bottom-horizontal'],
    paddingHorizontal: LAYOUT.body['margin-standard'],
  },
  border: { borderTopWidth: StyleSheet.hairlineWidth },
  centred: { alignItems: 'center' },
});
