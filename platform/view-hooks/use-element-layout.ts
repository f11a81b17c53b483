import { type RefObject, useLayoutEffect } from 'react';
import UIManager from 'react-native-web/dist/exports/UIManager';
import { doNothing, NO, NO_VALUE, YES } from './idle';

type Listener = (event: object) => void;

const listeners = new WeakMap<Element, Listener>();

function report({ target }: ResizeObserverEntry) {
  const listener = listeners.get(target);
  if (!listener) return;
  UIManager.measure(target, (x, y, width, height, left, top) =>
    listener({ nativeEvent: { layout: { x, y, width, height, left, top }, target }, timeStamp: Date.now() }),
  );
}

const observer = typeof ResizeObserver === 'undefined' ? undefined : new ResizeObserver((all) => all.forEach(report));

/** Calls `onLayout` with the element's box, at first and whenever its size changes. */
export default function useElementLayout(ref: RefObject<Element | null>, onLayout: Listener | undefined) {
  'use no memo';
  useLayoutEffect(
    onLayout ? () => void (ref.current && listeners.set(ref.current, onLayout)) : doNothing,
    onLayout ? [onLayout] : NO_VALUE,
  );

  function observe() {
    const node = ref.current;
    if (!node) return undefined;
    observer?.observe(node);
    return () => observer?.unobserve(node);
  }
  // Apart from the listener: an element that is observed anew reports its box again.
  useLayoutEffect(onLayout ? observe : doNothing, onLayout ? YES : NO);
}
