import { type Ref, useLayoutEffect, useRef } from 'react';
import { doNothing, NO_VALUE } from './idle';
import { ignoreLayout, type LayoutListener, observeLayout } from './layout-observer';
import { asksForGestures, joinGestures, leaveGestures, type ResponderProps } from './responders';
import addMethods from './use-platform-methods';

export interface HostProps extends ResponderProps {
  onLayout?: LayoutListener;
}

const addMeasuring = addMethods();

function setRef(ref: Ref<Element> | undefined, node: Element | null) {
  if (typeof ref === 'function') ref(node);
  else if (ref) ref.current = node;
}

/** What a view knows of its element. */
class Host {
  node: Element | null = null;
  forwardedRef: Ref<Element> | undefined;

  attach = (node: Element | null) => {
    if (this.node && !node) {
      ignoreLayout(this.node);
      leaveGestures(this.node);
      setRef(this.forwardedRef, null);
      this.forwardedRef = undefined;
    }
    this.node = node;
    addMeasuring(node);
  };

  follow(props: HostProps, forwardedRef: Ref<Element> | undefined) {
    if (!this.node) return;
    if (forwardedRef !== this.forwardedRef) {
      setRef(this.forwardedRef, null);
      setRef(forwardedRef, this.node);
      this.forwardedRef = forwardedRef;
    }
    if (props.onLayout) observeLayout(this.node, props.onLayout);
    else ignoreLayout(this.node);
    if (asksForGestures(props)) joinGestures(this.node, props);
    else leaveGestures(this.node);
  }
}

/**
 * The ref for the element of a view or a text. Most have nobody who asks for it, no listener to their layout and no
 * part in gestures; of a screen's hundreds, each of these costs next to nothing.
 */
export function useHost(props: HostProps, forwardedRef: Ref<Element> | undefined) {
  'use no memo';
  const kept = useRef<Host>(undefined);
  if (forwardedRef || props.onLayout || asksForGestures(props)) kept.current ??= new Host();
  const host = kept.current;
  useLayoutEffect(host ? () => host.follow(props, forwardedRef) : doNothing, host ? undefined : NO_VALUE);
  return host?.attach;
}
