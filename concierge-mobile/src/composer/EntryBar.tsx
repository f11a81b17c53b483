import { useDictatedText } from '@kit/controls/text-entries/use-dictated-text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { toPlatformStyle } from '@kit/typography/TokenText';
import { typographyTokens } from '@kit/typography/typography-tokens';
import { readFrom } from '@platform/focus';
import { useIsFocused } from '@react-navigation/native';
import { type ComponentRef, type ReactNode, type Ref, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Platform, StyleSheet, Text, TextInput, type TextInputProps, View } from 'react-native';
import {
  BarButton,
  DictationActionBar,
  DictationNotice,
  SendButton,
  TranscriptionIndicator,
} from '../dictation/controls';
import { DictationManager } from '../dictation/DictationManager';
import { useConciergeBarDictation } from '../dictation/use-concierge-bar-dictation';
import { SilentErrorBoundary } from '../SilentErrorBoundary';

export type EntryHandle = ComponentRef<typeof TextInput>;

/** By then a browser has taken the focus from a button that is out of sight. */
const BUTTON_HIDDEN_MS = 150;

/** For the view in which buttons take each other's place: leads the keyboard and a screen reader to the new ones. */
function useNewButtons(isDictating: boolean, isFocused: boolean) {
  const bar = useRef<ComponentRef<typeof View>>(null);
  const shown = useRef(isDictating);
  useEffect(() => {
    if (shown.current === isDictating) return;
    shown.current = isDictating;
    if (!isFocused) return;
    const timer = setTimeout(() => bar.current && readFrom(bar.current), BUTTON_HIDDEN_MS);
    return () => clearTimeout(timer);
  }, [isDictating, isFocused]);
  return bar;
}

interface Props {
  value: string;
  onChangeText: (text: string) => void;
  /** Gets the whole text, because `value` doesn't hold dictated words yet when they are sent at once. */
  onSubmit: (text: string) => void;
  canSubmit: boolean;
  placeholder?: string;
  autoFocus?: boolean;
  isDisabled?: boolean;
  inputRef?: Ref<EntryHandle>;
  leading?: ReactNode;
}

/** The pill in which the member types or dictates. */
export function EntryBar({
  value,
  onChangeText,
  onSubmit,
  canSubmit,
  placeholder = 'Ask anything',
  autoFocus,
  isDisabled,
  inputRef,
  leading,
}: Props) {
  const { color } = useZelkTheme().newTheme;
  const field = useDictatedText(value, onChangeText);
  const [heard, setHeard] = useState<string>();
  const textStyle = [toPlatformStyle(typographyTokens.proportional.body.md.standard), styles.text];

  function append(words: string) {
    setHeard(words);
    const text = value.trim() ? `${value.trimEnd()} ${words}` : words;
    onChangeText(text);
    return text;
  }

  const { state, levels, handlers, managerProps } = useConciergeBarDictation({ onTranscriptionComplete: append });
  const isListening = state === 'starting' || state === 'recording';
  const isDictating = isListening || state === 'transcribing';
  const isFocused = useIsFocused();
  const bar = useNewButtons(isDictating, isFocused);

  // A screen that is covered stays mounted, and must not keep the microphone open.
  const isAbandoned = !isFocused && isListening;
  const cancel = useEffectEvent(handlers.cancel);
  useEffect(() => {
    if (isAbandoned) cancel();
  }, [isAbandoned]);

  const sendOnEnter: TextInputProps['onKeyPress'] = (event) => {
    const { key, shiftKey, isComposing } = event.nativeEvent as {
      key: string;
      shiftKey?: boolean;
      isComposing?: boolean;
    };
    if (Platform.OS !== 'web' || key !== 'Enter' || shiftKey || isComposing) return;
    event.preventDefault();
    onSubmit(value);
  };

  return (
    <View>
      <SilentErrorBoundary>
        <DictationManager {...managerProps} onTranscriptionCompleteAndSend={(words) => onSubmit(append(words))} />
      </SilentErrorBoundary>
      {/* Whoever doesn't see the field couldn't tell what was understood, or that the microphone is off. */}
      <SpokenMessage text={heard} />
      <DictationNotice state={state} onRetry={handlers.retry} onDismiss={handlers.clearError} />
      <View ref={bar} collapsable={false}>
        <Box
          bg="element/background/container-low"
          borderWidth="stroke-sm"
          borderColor="element/foreground/contour/outline-alternate"
          style={styles.pill}
        >
          {isListening && (
            <DictationActionBar
              levels={state === 'recording' ? levels : undefined}
              onCancel={handlers.cancel}
              onStop={handlers.stop}
              onStopAndSend={handlers.stopAndSend}
            />
          )}
          {state === 'transcribing' && <TranscriptionIndicator onAbort={handlers.abort} />}
          <View style={[styles.row, isDictating && styles.hidden]}>
            <View style={styles.buttons}>{leading}</View>
            <View style={styles.field}>
              {/* An invisible copy gives the field its height: a browser's text area doesn't grow by itself. */}
              <Text aria-hidden style={[textStyle, styles.sizer]}>{`${value}\u200b`}</Text>
              <TextInput
                ref={inputRef}
                multiline
                {...field}
                onKeyPress={sendOnEnter}
                readOnly={isDisabled}
                autoFocus={autoFocus}
                aria-label="Message"
                placeholder={placeholder}
                placeholderTextColor={color['element/foreground/content/on-surface-alternate']}
                style={[textStyle, styles.input, { color: color['element/foreground/content/on-surface'] }]}
              />
            </View>
            <View style={styles.buttons}>
              <BarButton
                icon="microphone-regular"
                accessibilityLabel="Dictate"
                isDisabled={isDisabled}
                onPress={handlers.mic}
              />
              <SendButton accessibilityLabel="Send" isDisabled={!canSubmit} onPress={() => onSubmit(value)} />
            </View>
          </View>
        </Box>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: { borderRadius: 26, padding: 7 },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 4 },
  hidden: { display: 'none' },
  buttons: { flexDirection: 'row', gap: 4 },
  field: { flex: 1, minHeight: 36, maxHeight: 128, overflow: 'hidden' },
  text: { paddingTop: 6, paddingBottom: 6, paddingHorizontal: 0 },
  sizer: { opacity: 0, ...(Platform.OS === 'web' && ({ visibility: 'hidden' } as object)) },
  input: { ...StyleSheet.absoluteFill, textAlignVertical: 'top', outlineWidth: 0, outlineStyle: 'solid' },
});
