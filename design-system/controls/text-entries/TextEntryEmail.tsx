import { TextEntryBase, type TextEntryProps } from './TextEntryBase';

export function TextEntryEmail(props: TextEntryProps) {
  return (
    <TextEntryBase
      {...props}
      type="text"
      keyboardType="email-address"
      autoCorrect={false}
      autoCapitalize="none"
      autoComplete="email"
    />
  );
}
