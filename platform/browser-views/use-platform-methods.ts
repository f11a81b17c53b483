import UIManager from 'react-native-web/dist/exports/UIManager';

type Callback = (...box: number[]) => void;

const methods = {
  measure(this: Element, callback: Callback) {
    UIManager.measure(this, callback);
  },
  measureLayout(this: Element, relativeTo: Element, callback: Callback, fail: () => void) {
    UIManager.measureLayout(this, relativeTo, fail, callback);
  },
  measureInWindow(this: Element, callback: Callback) {
    UIManager.measureInWindow(this, callback);
  },
};

const addMethods = (node: Element | null) => void (node && Object.assign(node, methods));

/** A ref that gives an element the methods by which a native view is measured. */
export default function usePlatformMethods() {
  return addMethods;
}
