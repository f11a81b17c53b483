import { useEffect, useState } from 'react';
import { Keyboard, type KeyboardEvent } from 'react-native';

/** How much of the window's foot the keyboard covers, in points. */
export function useKeyboardHeight(): number {
  const [height, setHeight] = useState(() => Keyboard.metrics()?.height ?? 0);
  useEffect(() => {
    const cover = (event: KeyboardEvent) => setHeight(event.endCoordinates.height);
    const uncover = () => setHeight(0);
    // iPhones tell before the keyboard moves, Android phones once it stands.
    const subscriptions = [
      Keyboard.addListener('keyboardWillShow', cover),
      Keyboard.addListener('keyboardDidShow', cover),
      Keyboard.addListener('keyboardWillHide', uncover),
      Keyboard.addListener('keyboardDidHide', uncover),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, []);
  return height;
}
