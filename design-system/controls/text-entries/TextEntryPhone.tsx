import { TextEntryBase, type TextEntryProps } from './TextEntryBase';

export function TextEntryPhone(props: TextEntryProps) {
  return <TextEntryBase {...props} type="phone" />;
}
