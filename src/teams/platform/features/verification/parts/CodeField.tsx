import { Cell } from '@kit/controls/older/code-screen-pieces';
import { FieldMessage } from '@kit/controls/text-entries/FieldMessage';
import { placeCaret } from '@kit/controls/text-entries/place-caret';
import { useSheetWork } from '@kit/sheets/sheet-work';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { toWesternDigits } from '@platform/keyboard/western-digits';
import { useId, useRef, useState } from 'react';
import {
  Platform,
  StyleSheet,
  TextInput,
  type TextInputInstance,
  type TextInputSelectionChangeEvent,
  View,
} from 'react-native';
import { useQuietFocus } from './use-quiet-focus';

/** Every code that the service sends has as many digits. */
export const CODE_LENGTH = 6;

interface Props {
  value: string;
  onChange: (code: string) => void;
  /** Called once the last digit is there, typed or filled in by the phone. */
  onComplete: (code: string) => void;
  isBusy?: boolean;
  /** A new code is being sent. */
  isSending?: boolean;
  error?: string;
}

const places = Array.from({ length: CODE_LENGTH }, (_, place) => place);

/**
 * One field under six boxes, so that pasting, autofill and screen readers meet an ordinary text field. It takes the focus
 * when it appears, and again after a refused code and once a new one is on its way.
 */
export function CodeField({ value, onChange, onComplete, isBusy = false, isSending = false, error }: Props) {
  const id = useId();
  const field = useRef<TextInputInstance>(null);
  const { newTheme } = useZelkTheme();
  const [isFocused, setIsFocused] = useState(false);
  useSheetWork(isBusy);
  useQuietFocus(field, !isBusy && !isSending);
  const { color, radius } = newTheme;
  const next = Math.min(value.length, CODE_LENGTH - 1);

  function change(text: string) {
    // A field that can't be edited would lose its keyboard, and Android doesn't bring that back by itself.
    if (isBusy) return;
    const digits = toWesternDigits(text).replace(/\D/g, '');
    // What comes behind a whole code, as after a refusal, takes its place, and so does a whole one that is pasted.
    const added = digits.length - value.length;
    const isNew = added >= CODE_LENGTH || (added > 0 && value.length === CODE_LENGTH);
    const code = (isNew ? digits.slice(value.length) : digits).slice(0, CODE_LENGTH);
    if (code === value) return;
    onChange(code);
    if (code.length === CODE_LENGTH) onComplete(code);
  }

  /** A press on the boxes puts the caret before the digits or among them, where nobody sees it and the next ones would go. */
  function keepCaretLast({ nativeEvent: { selection } }: TextInputSelectionChangeEvent) {
    const isAmongDigits = selection.start === selection.end && selection.end < value.length;
    if (isAmongDigits && field.current) placeCaret(field.current, value.length);
  }

  return (
    <View style={styles.group}>
      <View>
        <View style={styles.cells} aria-hidden>
          {places.map((place) => (
            <Cell
              key={place}
              isFocused={isFocused && place === next}
              maxFontSizeMultiplier={1.3}
              style={[
                styles.cell,
                { borderRadius: radius['radius-md'], backgroundColor: color['element/background/surface'] },
                !(isFocused && place === next) && {
                  borderColor:
                    color[
                      error
                        ? 'validation/foreground/contour/outline-error'
                        : 'element/foreground/contour/outline-alternate'
                    ],
                },
              ]}
            >
              {value[place] ?? ' '}
            </Cell>
          ))}
        </View>
        <TextInput
          ref={field}
          testID="code-input"
          aria-label="Code"
          aria-describedby={error ? `${id}-error` : undefined}
          aria-invalid={error !== undefined || undefined}
          value={value}
          onChangeText={change}
          onSelectionChange={keepCaretLast}
          onFocus={() => setIsFocused(true)}
          onBlur={() => setIsFocused(false)}
          inputMode="numeric"
          autoComplete="one-time-code"
          textContentType="oneTimeCode"
          importantForAutofill="yes"
          // Drawn above everything, unlike the caret. With `caretHidden`, an Android phone would offer no "Paste".
          selectionHandleColor="transparent"
          style={styles.input}
        />
      </View>
      <FieldMessage id={`${id}-error`} text={error} hasError />
    </View>
  );
}

const styles = StyleSheet.create({
  group: { gap: 8 },
  cells: { flexDirection: 'row', gap: 8 },
  cell: { flex: 1, width: undefined },
  /**
   * Lies over the boxes and draws nothing of its own. What can't be seen at all gets no touches on an iPhone, and Android's
   * screen reader passes over it.
   */
  input: { ...StyleSheet.absoluteFill, opacity: Platform.select({ web: 0, default: 0.011 }), fontSize: 16 },
});
