import { SELECTS_ON_FOCUS } from './selects-on-focus';
import { TextEntryBase, type TextEntryProps } from './TextEntryBase';
import { useWholeNumberText } from './use-whole-number-text';

interface Props extends TextEntryProps {
  value: string;
}

/** Points, or dollars without cents. What is typed replaces the number that stands there, which is often a proposed one. */
export function TextEntryWholeNumber({ value, onChangeText, onFocus, ...entry }: Props) {
  return (
    <TextEntryBase
      inputMode="numeric"
      {...entry}
      {...SELECTS_ON_FOCUS}
      onFocus={(event) => {
        SELECTS_ON_FOCUS.onFocus?.(event);
        onFocus?.(event);
      }}
      {...useWholeNumberText(value, onChangeText)}
    />
  );
}
