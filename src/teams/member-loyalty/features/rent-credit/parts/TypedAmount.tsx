import { SELECTS_ON_FOCUS } from '@kit/controls/text-entries/selects-on-focus';
import { useWholeNumberText } from '@kit/controls/text-entries/use-whole-number-text';
import { Amount } from '@kit/typography/Amount';
import { useState } from 'react';
import { Platform, StyleSheet, TextInput, type TextInputProps, View } from 'react-native';
import { BlinkingCursor } from './BlinkingCursor';

interface Props extends TextInputProps {
  /** The value as it shows: "1,000" */
  text: string;
  value: string;
}

/** A phone's screen reader would say the amount twice. A browser's hears of a change by this text alone. */
const isReadByField = Platform.OS !== 'web' || undefined;

/** A whole number that is typed where it stands in large type. Fills the row that it is in. */
export function TypedAmount({ text, value, onChangeText, onBlur, ...field }: Props) {
  const [isFocused, setIsFocused] = useState(false);
  return (
    <>
      <View aria-hidden={isReadByField}>
        <Amount>{text}</Amount>
      </View>
      {isFocused && <BlinkingCursor />}
      <TextInput
        caretHidden
        inputMode="numeric"
        {...SELECTS_ON_FOCUS}
        // Drawn above everything, unlike the selection.
        selectionHandleColor="transparent"
        onFocus={(event) => {
          SELECTS_ON_FOCUS.onFocus?.(event);
          setIsFocused(true);
        }}
        onBlur={(event) => {
          setIsFocused(false);
          onBlur?.(event);
        }}
        style={styles.input}
        {...field}
        {...useWholeNumberText(value, onChangeText)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  /** Takes the keys; the amount under it is what shows. iOS sends no touches to a fully transparent view. */
  input: {
    ...StyleSheet.absoluteFill,
    opacity: 0.02,
    color: 'transparent',
    outlineWidth: 0,
    outlineColor: 'transparent',
    outlineStyle: 'solid',
  },
});
