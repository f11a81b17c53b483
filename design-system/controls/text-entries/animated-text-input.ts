import type { ComponentType } from 'react';
import Animated from 'react-native-reanimated';

const animatedForms = new WeakMap<ComponentType<never>, unknown>();

/** One animated form an input component: a new one at each render would throw away the text and the focus. */
export function getAnimatedTextInput<Input extends ComponentType<never>>(input: Input): Input {
  if (!animatedForms.has(input)) {
    animatedForms.set(input, Animated.createAnimatedComponent(input as unknown as ComponentType<object>));
  }
  return animatedForms.get(input) as Input;
}
