import { NumberEntry } from './NumberEntry';
import type { TextEntryProps } from './TextEntryBase';

export function TextEntryCurrency(props: TextEntryProps) {
  return <NumberEntry {...props} type="currency" />;
}
