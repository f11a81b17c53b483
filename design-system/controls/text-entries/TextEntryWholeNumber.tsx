import { TextEntryBase, type TextEntryProps } from './TextEntryBase';
import { useWholeNumberText } from './use-whole-number-text';

interface Props extends TextEntryProps {
  value: string;
}

/** Points, or dollars without cents. What is typed replaces the number that stands there, which is often a proposed one. */
export function TextEntryWholeNumber({ value, onChangeText, ...entry }: Props) {
  return (
    <TextEntryBase inputMode="numeric" selectTextOnFocus {...entry} {...useWholeNumberText(value, onChangeText)} />
  );
}
