import { useState } from 'react';

const withoutMark = (text: string) => text.replaceAll('\uFFFC', '');

/**
 * An iPhone puts U+FFFC where dictated words will go, and ends the dictation when the mark is taken out of the field. It may
 * leave one behind. So the field keeps what was typed, and its owner gets the text without the mark, which forms refuse and
 * searches can't find.
 */
export function useDictatedText(value: string, onChangeText?: (text: string) => void) {
  const [typed, setTyped] = useState('');
  return {
    value: withoutMark(typed) === value ? typed : value,
    onChangeText: (text: string) => {
      setTyped(text);
      onChangeText?.(withoutMark(text));
    },
  };
}
