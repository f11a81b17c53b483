import { type ComponentRef, useRef } from 'react';
import type { ScrollView } from 'react-native';
import type * as phone from './use-reveal-focused-field';

/** A browser scrolls to a sheet's field when it gets the focus. */
export const revealFocusedField: typeof phone.revealFocusedField = () => {};

export const useRevealFocusedField: typeof phone.useRevealFocusedField = () => {
  const scrollView = useRef<ComponentRef<typeof ScrollView>>(null);
  return {
    ref: scrollView,
    onLayout: () => {
      const field = (scrollView.current as unknown as HTMLElement | null)?.querySelector(':is(input, textarea):focus');
      field?.scrollIntoView({ block: 'nearest' });
    },
  };
};
