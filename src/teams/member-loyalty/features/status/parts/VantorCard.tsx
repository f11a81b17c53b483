import { VantorPurple } from '@core/features/loyalty/tiers';
import type { SheetRecord } from '@core/services/content/records';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { Caret } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

interface Props {
  sheet: SheetRecord;
  onPress: () => void;
  /** Artwork above the row. */
  children?: ReactNode;
}

/** Introduces the invitation-only tier with the title of its sheet. */
export function VantorCard({ sheet, onPress, children }: Props) {
  return (
    <ThemeProvider colorOptions={{ mode: 'dark' }}>
      <View style={styles.card}>
        {children}
        <PressTarget onPress={onPress} style={styles.row} pressedStyle={styles.pressed}>
          <Icon token="crown-regular" size="content-md-h" color="visual/fixed/status/vantor-fixed-pale" />
          <Box flex={1}>
            <Strong.Xs>{sheet.title}</Strong.Xs>
            <Secondary.Xs>{sheet.subtitle}</Secondary.Xs>
          </Box>
          <Caret />
        </PressTarget>
      </View>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  card: { backgroundColor: VantorPurple, borderRadius: 16, overflow: 'hidden' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 16, padding: 20, outlineOffset: -4 },
  pressed: { opacity: 0.7 },
});
