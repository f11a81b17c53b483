import { swallowNextClick } from '@kit/layout/swallow-click.web';
import { type CSSProperties, useEffect, useEffectEvent, useRef } from 'react';
import { bannerOpacity, directionOf, isDismissed, type SwipeDirection } from '../swipe-dismiss';
import type { SwipeAwayProps } from './SwipeAway';

/** A shorter movement is a press with an unsteady hand. */
const DRAG_THRESHOLD = 6;
const AWAY = 400;
const MOTION_MS = 250;

/** A finger that moves up scrolls the page down. Where a browser can't tell the two apart, the page gets both. */
const touchAction = globalThis.CSS?.supports?.('touch-action', 'pan-down') ? 'pan-down' : 'pan-y';
const style: CSSProperties = { display: 'flex', flexDirection: 'column', touchAction };

/** Moves the element itself: this is on the first screen, and the gesture libraries would double what a start keeps in memory. */
export function SwipeAway({ onDismiss, children }: SwipeAwayProps) {
  const element = useRef<HTMLDivElement>(null);
  const dismiss = useEffectEvent(onDismiss);

  useEffect(() => {
    const node = element.current;
    if (!node) return;
    const listeners = new AbortController();
    const { signal } = listeners;
    let start: PointerEvent | undefined;
    let direction: SwipeDirection = 'none';

    function place(x: number, y: number) {
      node?.style.setProperty('transform', `translate(${x}px, ${y}px)`);
      node?.style.setProperty('opacity', String(bannerOpacity(direction, x, y)));
    }

    const travelTo = ({ clientX, clientY }: PointerEvent) => ({
      translationX: clientX - (start?.clientX ?? clientX),
      translationY: clientY - (start?.clientY ?? clientY),
    });

    function move(event: PointerEvent) {
      if (!start) return;
      const travel = travelTo(event);
      const { translationX, translationY } = travel;
      if (direction === 'none' && Math.hypot(translationX, translationY) < DRAG_THRESHOLD) return;
      if (direction === 'none') direction = directionOf(travel);
      node?.style.removeProperty('transition');
      if (direction === 'horizontal') place(translationX, 0);
      else place(0, Math.max(0, translationY));
    }

    async function end(event: PointerEvent) {
      const travel = travelTo(event);
      const isMoved = direction !== 'none';
      const isAway = event.type === 'pointerup' && isDismissed(direction, travel);
      start = undefined;
      if (!isMoved || !node) return;
      swallowNextClick();
      const x = direction === 'horizontal' ? Math.sign(travel.translationX) * AWAY : 0;
      const y = direction === 'vertical' ? AWAY : 0;
      const duration = matchMedia('(prefers-reduced-motion: reduce)').matches ? 0 : MOTION_MS;
      node.style.setProperty('transition', `transform ${duration}ms ease-out, opacity ${duration}ms ease-out`);
      if (isAway) place(x, y);
      else place(0, 0);
      direction = 'none';
      if (isAway) setTimeout(dismiss, duration);
    }

    node.addEventListener(
      'pointerdown',
      (event) => {
        if (event.button === 0) start = event;
      },
      { signal },
    );
    node.addEventListener('dragstart', (event) => event.preventDefault(), { signal });
    window.addEventListener('pointermove', move, { signal });
    window.addEventListener('pointerup', end, { signal });
    window.addEventListener('pointercancel', end, { signal });
    return () => listeners.abort();
  }, []);

  return (
    <div ref={element} style={style}>
      {children}
    </div>
  );
}
