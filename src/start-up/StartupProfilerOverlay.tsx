import { PressTarget } from '@kit/controls/press/PressTarget';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { appKeys } from '@platform/key-value/keys';
import { useZelkBoolean } from '@platform/key-value/zelk-storage';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { getSummary } from './startup-profiler';

const inMs = (duration?: number) => (duration === undefined ? 'not measured' : `${Math.round(duration)} ms`);

/** Shows whoever records starts how long this one took, until it is pressed. */
export default function StartupProfilerOverlay() {
  const [isRecording] = useZelkBoolean(appKeys.STARTUP_PROFILER_ENABLED);
  const [isClosed, setClosed] = useState(false);
  const { color } = useZelkTheme().newTheme;
  const { top } = useZelkSafeInsets();
  if (!isRecording || isClosed) return null;
  const { latest, median } = getSummary();
  return (
    <PressTarget
      accessibilityHint="Hides it until the next start"
      onPress={() => setClosed(true)}
      style={[styles.pill, { top: top + 8, backgroundColor: color['action/background/primary'] }]}
    >
      <Label.Xs color="action/foreground/content/on-primary">
        {`Start ${inMs(latest?.totalMs)}, median ${inMs(median?.totalMs)}`}
      </Label.Xs>
    </PressTarget>
  );
}

const styles = StyleSheet.create({
  pill: { position: 'absolute', alignSelf: 'center', borderRadius: 100, paddingHorizontal: 12, paddingVertical: 6 },
});
