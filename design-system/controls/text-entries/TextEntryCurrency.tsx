import { TextEntryBase, type TextEntryProps } from './TextEntryBase';

export function TextEntryCurrency(props: TextEntryProps) {
  return <TextEntryBase {...props} type="currency" />;
}
