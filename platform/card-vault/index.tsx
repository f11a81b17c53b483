import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, TextInput, type TextInputInstance, type TextInputProps } from 'react-native';
import { useKeptCaret } from '../keyboard/use-kept-caret';
import { attachField } from './collector';
import { describeField, formatField, writtenField } from './field-rules';
import type { VaultFieldType, VaultInputProps } from './types';

export { createVaultCollector } from './collector';

const AUTOFILL: Record<VaultFieldType, TextInputProps['autoComplete']> = {
  'card-number': 'cc-number',
  'expiration-date': 'cc-exp',
  'security-code': 'cc-csc',
  'zip-code': 'postal-code',
  'postal-code': 'postal-code',
  text: 'off',
};

/** One field of the vault's form. Its text never leaves it: the app hears only its `VaultFieldState`. */
export function VaultInput(props: VaultInputProps) {
  const { collector, name, type, expirationFormat, onStateChange } = props;
  const input = useRef<TextInputInstance>(null);
  const text = useRef('');
  const [shown, setShown] = useState('');
  const keepCaret = useKeptCaret(input, shown);

  const report = (isFocused: boolean) => onStateChange(describeField(type, text.current, isFocused));

  function take(typed: string, isFocused = true) {
    text.current = formatField(type, typed, text.current);
    setShown(text.current);
    report(isFocused);
  }
  // Whoever keeps the form's state may still have that of an input which was here before.
  const start = useEffectEvent((_type: VaultFieldType) => report(false));
  useEffect(() => start(type), [type]);
  const write = useEffectEvent((scanned: string) => take(scanned, false));

  useEffect(() => {
    attachField(collector, name, {
      read: () => writtenField(type, text.current, expirationFormat),
      write: (scanned) => write(scanned),
      focus: () => input.current?.focus(),
    });
  }, [collector, name, type, expirationFormat]);

  return (
    <TextInput
      ref={input}
      testID={props.testID}
      accessibilityLabel={props.label}
      placeholder={props.placeholder}
      placeholderTextColor={props.placeholderColor}
      editable={!props.isDisabled}
      inputMode={type === 'postal-code' || type === 'text' ? 'text' : 'numeric'}
      autoComplete={AUTOFILL[type]}
      autoCorrect={false}
      value={shown}
      onChange={keepCaret}
      onChangeText={(typed) => take(typed)}
      onFocus={() => report(true)}
      onBlur={() => report(false)}
      style={[styles.input, { color: props.color, fontFamily: props.fontFamily }]}
    />
  );
}

const styles = StyleSheet.create({ input: { flex: 1, alignSelf: 'stretch', padding: 0, fontSize: 16 } });
