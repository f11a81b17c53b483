import { type RefObject, useLayoutEffect } from 'react';
import { doNothing, NO, NO_VALUE, YES } from './idle';
import { ignoreLayout, type LayoutListener, observeLayout } from './layout-observer';

export default function useElementLayout(ref: RefObject<Element | null>, onLayout: LayoutListener | undefined) {
  'use no memo';
  useLayoutEffect(
    onLayout ? () => void (ref.current && observeLayout(ref.current, onLayout)) : doNothing,
    onLayout ? [onLayout] : NO_VALUE,
  );

  function ignoreAtTheEnd() {
    const node = ref.current;
    return () => void (node && ignoreLayout(node));
  }
  // Apart from the listener: an element that is observed anew reports its box again.
  useLayoutEffect(onLayout ? ignoreAtTheEnd : doNothing, onLayout ? YES : NO);
}
