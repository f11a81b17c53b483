import { type ComponentRef, useRef } from 'react';
import type { ScrollView, ViewStyle } from 'react-native';
import type * as phone from './use-reveal-focused-field';

/** Leaves room for the message under the field, which would lie behind the page's footer. */
const MARGIN = { scrollPaddingBottom: '3rem' } as ViewStyle;

/** A browser scrolls to a sheet's field when it gets the focus. */
export const revealFocusedField: typeof phone.revealFocusedField = () => {};

export const useRevealFocusedField: typeof phone.useRevealFocusedField = () => {
  const scrollView = useRef<ComponentRef<typeof ScrollView>>(null);
  return {
    ref: scrollView,
    style: MARGIN,
    onLayout: () => {
      const page = scrollView.current as unknown as HTMLElement | null;
      page?.querySelector(':is(input, textarea, [data-vault-field]):focus')?.scrollIntoView({ block: 'nearest' });
    },
  };
};
