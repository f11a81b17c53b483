import { TextEntryBase, type TextEntryProps } from './TextEntryBase';

export function TextEntrySearch(props: TextEntryProps) {
  return <TextEntryBase {...props} type="search" />;
}
