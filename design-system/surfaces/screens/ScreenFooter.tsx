import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { LAYOUT } from '../../tokens/sizes';
import { useZelkSafeInsets } from '../insets/safe-insets';

interface ScreenFooterProps {
  hideBorder?: boolean;
  paddingHorizontal?: number;
  children?: ReactNode;
}

/** @deprecated Use the `footer` of `Page` from `screen/Page`. */
export function ScreenFooter({
  hideBorder = false,
  paddingHorizontal = LAYOUT.body['margin-standard'],
  children,
}: ScreenFooterProps) {
  const { newTheme } = useZelkTheme();
  const { bottom } = useZelkSafeInsets({ additionalInsets: { bottom: 8 } });
  return (
    <View
      style={[
        styles.footer,
        { paddingHorizontal, paddingBottom: bottom },
        !hideBorder && [styles.border, { borderTopColor: newTheme.color['element/foreground/contour/divider'] }],
      ]}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  footer: { paddingTop: 12 },
  border: { borderTopWidth: StyleSheet.hairlineWidth },
});
