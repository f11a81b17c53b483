import { TextEntryBase, type TextEntryProps } from './TextEntryBase';

/** A phone's suggestions put a blank after an address. */
export function TextEntryEmail({ onChangeText, ...props }: TextEntryProps) {
  return (
    <TextEntryBase
      {...props}
      onChangeText={onChangeText && ((text) => onChangeText(text.trim()))}
      type="text"
      keyboardType="email-address"
      autoCorrect={false}
      autoCapitalize="none"
      autoComplete="email"
    />
  );
}
