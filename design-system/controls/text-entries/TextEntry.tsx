import { TextEntryBase, type TextEntryProps } from './TextEntryBase';

export function TextEntry(props: TextEntryProps) {
  return <TextEntryBase {...props} />;
}
