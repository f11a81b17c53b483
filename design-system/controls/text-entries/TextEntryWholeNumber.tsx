import { TextEntryBase, type TextEntryProps } from './TextEntryBase';
import { useWholeNumberText } from './use-whole-number-text';

interface Props extends TextEntryProps {
  value: string;
}

/** Points, or dollars without cents. */
export function TextEntryWholeNumber({ value, onChangeText, ...entry }: Props) {
  return <TextEntryBase inputMode="numeric" {...entry} {...useWholeNumberText(value, onChangeText)} />;
}
