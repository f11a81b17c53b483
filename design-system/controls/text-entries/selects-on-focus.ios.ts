import type { TextInputInstance, TextInputProps } from 'react-native';

/**
 * The library's `selectTextOnFocus` waits for a press. In a field that has the focus from the start, what is typed would
 * come behind the cents of the amount that is to be replaced, and vanish.
 */
export const SELECTS_ON_FOCUS: TextInputProps = {
  selectTextOnFocus: true,
  onFocus({ currentTarget, nativeEvent }) {
    const { text = '' } = nativeEvent as { text?: string };
    (currentTarget as TextInputInstance).setSelection(0, text.length);
  },
};
