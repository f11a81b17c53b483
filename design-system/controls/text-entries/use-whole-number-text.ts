import { toWesternDigits } from '@platform/keyboard/western-digits';
import { useState } from 'react';

/**
 * The text of a field that holds a whole number. A typed point stays in sight and ends the number: if it vanished, the
 * digits after it would join those before it, and "12.50" dollars would be 1,250.
 */
export function useWholeNumberText(value: string, onChangeText?: (text: string) => void) {
  const [typed, setTyped] = useState('');
  return {
    value: typed === `${value}.` ? typed : value,
    onChangeText: (text: string) => {
      const whole = toWesternDigits(text).replace(/\..*/s, '.');
      setTyped(whole);
      onChangeText?.(whole);
    },
  };
}
