import { formatEmail } from './entry-formats';
import { TextEntryBase, type TextEntryProps } from './TextEntryBase';

export function TextEntryEmail({ onChangeText, ...props }: TextEntryProps) {
  return (
    <TextEntryBase
      {...props}
      onChangeText={onChangeText && ((text) => onChangeText(formatEmail(text)))}
      type="text"
      keyboardType="email-address"
      autoCapitalize="none"
      autoComplete="email"
    />
  );
}
