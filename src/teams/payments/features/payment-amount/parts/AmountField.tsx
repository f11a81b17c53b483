import { formatEntry, unmaskEntry } from '@kit/controls/text-entries/entry-formats';
import { SELECTS_ON_FOCUS } from '@kit/controls/text-entries/selects-on-focus';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body } from '@kit/typography/families';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { toPlatformStyle } from '@kit/typography/TokenText';
import { useKeptCaret } from '@platform/keyboard/use-kept-caret';
import { useRef, useState } from 'react';
import { StyleSheet, TextInput, type TextInputInstance, View } from 'react-native';

interface Props {
  /** As it is typed: "$1,250.5". */
  text: string;
  onChange: (text: string, cents: number) => void;
  onSubmit: () => void;
  error?: string;
  /** Off in a sheet: a browser would scroll to the field while the sheet is still sliding in. */
  autoFocus?: boolean;
}

/** How far the amount grows with the reader's text size. Above it, a small phone has no room for "$1,250.00". */
const MOST_GROWTH = 1.25;

/** The amount that a screen is about, typed where it is read. */
export function AmountField({ text, onChange, onSubmit, error, autoFocus = true }: Props) {
  const { newTheme } = useZelkTheme();
  const { color, typography } = newTheme;
  const field = useRef<TextInputInstance>(null);
  const keepCaret = useKeptCaret(field as never, text);
  const [typedText, setTypedText] = useState(text);

  function change(typed: string) {
    const next = formatEntry('currency', typed);
    setTypedText(next);
    onChange(next, Math.round(Number(unmaskEntry('currency', next)) * 100));
  }

  return (
    <View style={styles.field}>
      <TextInput
        ref={field}
        aria-label="Amount to pay"
        aria-invalid={error !== undefined}
        aria-describedby="amount-error"
        autoFocus={autoFocus}
        {...SELECTS_ON_FOCUS}
        inputMode="decimal"
        returnKeyType="done"
        placeholder="$0"
        placeholderTextColor={color['element/foreground/content/on-surface-alternate']}
        value={text}
        onChange={keepCaret}
        onChangeText={change}
        onSubmitEditing={onSubmit}
        maxFontSizeMultiplier={MOST_GROWTH}
        style={[
          toPlatformStyle(typography.proportional.display.md.standard, MOST_GROWTH),
          styles.amount,
          { color: color['element/foreground/content/on-surface'] },
        ]}
      />
      {/* A button that fills in an amount keeps the reader. */}
      <SpokenMessage text={text === typedText ? undefined : text} />
      <View id="amount-error" style={styles.error}>
        {error && (
          <Body.Sm role="alert" color="validation/foreground/content/error" style={styles.centred}>
            {error}
          </Body.Sm>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  field: { alignItems: 'center', gap: 8, paddingTop: 32 },
  amount: { width: '100%', textAlign: 'center', padding: 0, outlineWidth: 0, outlineStyle: 'solid' },
  /** Room for two lines, so that nothing jumps when a reason comes up. */
  error: { minHeight: 42, maxWidth: 320 },
  centred: { textAlign: 'center' },
});
