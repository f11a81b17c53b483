import UIManager from 'react-native-web/dist/exports/UIManager';

export type LayoutListener = (event: object) => void;

const listeners = new WeakMap<Element, LayoutListener>();

function report({ target }: ResizeObserverEntry) {
  const listener = listeners.get(target);
  if (!listener) return;
  UIManager.measure(target, (x, y, width, height, left, top) =>
    listener({ nativeEvent: { layout: { x, y, width, height, left, top }, target }, timeStamp: Date.now() }),
  );
}

const observer = typeof ResizeObserver === 'undefined' ? undefined : new ResizeObserver((all) => all.forEach(report));

/** Tells the element's box, at first and whenever its size changes. Another listener takes over without a report. */
export function observeLayout(node: Element, listener: LayoutListener) {
  const isNew = !listeners.has(node);
  listeners.set(node, listener);
  if (isNew) observer?.observe(node);
}

export function ignoreLayout(node: Element) {
  if (listeners.delete(node)) observer?.unobserve(node);
}
