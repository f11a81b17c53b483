import { NumberEntry } from './NumberEntry';
import type { TextEntryProps } from './TextEntryBase';
import { useWholeNumberText } from './use-whole-number-text';

interface Props extends TextEntryProps {
  value: string;
}

/** Points, or dollars without cents. */
export function TextEntryWholeNumber({ value, onChangeText, ...entry }: Props) {
  return <NumberEntry inputMode="numeric" {...entry} {...useWholeNumberText(value, onChangeText)} />;
}
