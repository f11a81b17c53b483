import { TextEntryBase, type TextEntryProps } from './TextEntryBase';

export function TextEntryCard(props: TextEntryProps) {
  return <TextEntryBase {...props} type="card" />;
}
