import { TextEntryBase, type TextEntryProps } from './TextEntryBase';

export function TextEntryPassword(props: TextEntryProps) {
  return <TextEntryBase {...props} type="password" />;
}
