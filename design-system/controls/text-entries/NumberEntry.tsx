import { SELECTS_ON_FOCUS } from './selects-on-focus';
import { TextEntryBase, type TextEntryProps } from './TextEntryBase';

/** For numbers and amounts. What is typed replaces the one that stands there, which is often a proposed or a saved one. */
export const NumberEntry = ({ onFocus, ...entry }: TextEntryProps) => (
  <TextEntryBase
    {...entry}
    {...SELECTS_ON_FOCUS}
    onFocus={(event) => {
      SELECTS_ON_FOCUS.onFocus?.(event);
      onFocus?.(event);
    }}
  />
);
