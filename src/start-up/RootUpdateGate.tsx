import { UpgradeGateContent } from '@app/teams/platform/features/updates/UpgradeGateContent';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { useEffect } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';

/** Covers the whole app: this version may not be used any more. */
export function RootUpdateGate({ blocking }: { blocking: boolean }) {
  const { backgroundPrimary } = useZelkTheme();
  useEffect(() => Keyboard.dismiss(), []);
  return (
    <View style={[StyleSheet.absoluteFill, { backgroundColor: backgroundPrimary }]}>
      <UpgradeGateContent blocking={blocking} />
    </View>
  );
}
