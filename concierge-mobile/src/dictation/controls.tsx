import { ButtonIcon, type ButtonIconProps } from '@kit/controls/buttons/ButtonIcon';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { Secondary } from '@kit/screen/text';
import { useWordsWidth } from '@kit/typography/larger-text';
import { StyleSheet, View } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import type { DictationState } from './create-dictation';
import { DictationWaveform } from './DictationWaveform';

/** A button inside the composer's pill. */
export function BarButton(props: ButtonIconProps) {
  return <ButtonIcon treatment="ghost" color="harmony" size="small" style={styles.button} {...props} />;
}

export function SendButton(props: Omit<ButtonIconProps, 'icon'>) {
  return <BarButton icon="arrow-up-bold" treatment="solid" color="primary" {...props} />;
}

interface ActionBarProps {
  /** Absent while the microphone is starting. */
  levels?: SharedValue<number>;
  onCancel: () => void;
  onStop: () => void;
  onStopAndSend: () => void;
}

export function DictationActionBar({ levels, onCancel, onStop, onStopAndSend }: ActionBarProps) {
  return (
    <View style={styles.row}>
      <BarButton icon="x-regular" accessibilityLabel="Cancel dictation" onPress={onCancel} />
      <View style={styles.fill}>
        {levels ? <DictationWaveform targetAmplitude={levels} width="100%" height={36} /> : <ActivityIndicator />}
      </View>
      <BarButton icon="stop-fill" accessibilityLabel="Stop dictation" onPress={onStop} />
      <SendButton accessibilityLabel="Stop and send" onPress={onStopAndSend} />
    </View>
  );
}

export function TranscriptionIndicator({ onAbort }: { onAbort: () => void }) {
  return (
    <View style={styles.row}>
      <BarButton icon="x-regular" accessibilityLabel="Cancel transcription" onPress={onAbort} />
      <Secondary.Md aria-live="polite" style={styles.fill}>
        Transcribing…
      </Secondary.Md>
      <ActivityIndicator style={styles.spinner} />
    </View>
  );
}

const ERRORS: Partial<Record<DictationState, string>> = {
  denied: 'Allow microphone access in your settings to dictate.',
  unavailable: 'We couldn’t use your microphone.',
  silent: 'We didn’t hear anything.',
  failed: 'We couldn’t transcribe that.',
};

export function DictationNotice({
  state,
  onRetry,
  onDismiss,
}: {
  state: DictationState;
  onRetry: () => void;
  onDismiss: () => void;
}) {
  const minWidth = useWordsWidth();
  if (!ERRORS[state]) return null;
  return (
    <View style={styles.notice}>
      <Secondary.Xs role="alert" style={[styles.fill, { minWidth }]}>
        {ERRORS[state]}
      </Secondary.Xs>
      <ButtonLink content="Try again" size="small" onPress={onRetry} style={styles.button} />
      <BarButton icon="x-regular" accessibilityLabel="Dismiss" onPress={onDismiss} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  fill: { flex: 1 },
  button: { alignSelf: 'center' },
  spinner: { marginRight: 8 },
  notice: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8, paddingLeft: 12 },
});
