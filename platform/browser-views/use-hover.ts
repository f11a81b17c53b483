import { type RefObject, useLayoutEffect } from 'react';
import { getModality } from 'react-native-web/dist/modules/modality';

interface Config {
  disabled?: boolean | null;
  onHoverStart?: ((event: PointerEvent) => void) | null;
  onHoverChange(isHovered: boolean): void;
  onHoverEnd?: ((event: PointerEvent) => void) | null;
}

const configs = new WeakMap<EventTarget, Config>();

/** While the pointer is over a button within a button, only the inner one counts as hovered. */
const LOCK = 'hover:lock';
const UNLOCK = 'hover:unlock';

const tellOuter = (node: EventTarget, type: string) => node.dispatchEvent(new CustomEvent(type, { bubbles: true }));

function start(event: PointerEvent, config: Config | undefined) {
  config?.onHoverStart?.(event);
  config?.onHoverChange(true);
}

function end(event: PointerEvent, config: Config | undefined) {
  config?.onHoverEnd?.(event);
  config?.onHoverChange(false);
}

function enter(event: PointerEvent) {
  const node = event.currentTarget;
  if (!node || configs.get(node)?.disabled || (event.pointerType ?? getModality()) === 'touch') return;
  tellOuter(node, LOCK);
  start(event, configs.get(node));

  const stop = new AbortController();
  const { signal } = stop;
  const fromWithin = (react: typeof start) => (told: Event) => {
    if (told.target !== node) react(event, configs.get(node));
  };
  const leave = (left: Event) => {
    stop.abort();
    tellOuter(node, UNLOCK);
    end(left as PointerEvent, configs.get(node));
  };
  node.addEventListener(LOCK, fromWithin(end), { signal });
  node.addEventListener(UNLOCK, fromWithin(start), { signal });
  node.addEventListener('pointerleave', leave, { signal });
}

/** Tells when a mouse or pen is over the element. Its listeners are shared, and most are added once one is. */
export default function useHover(ref: RefObject<Element | null>, config: Config) {
  'use no memo';
  useLayoutEffect(() => {
    const node = ref.current;
    if (!node) return;
    if (!configs.has(node)) node.addEventListener('pointerenter', enter as EventListener, { passive: true });
    configs.set(node, config);
  });
}
