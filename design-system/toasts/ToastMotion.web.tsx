/*
 * Does the same work as the native ToastMotion, but with CSS transitions and pointer events. State
 * decides the target styles and the browser animates between them; a timer of the same length
 * tells the owner when a leaving toast is gone. A pointer goes through touch, drag and release,
 * with its last position and speed kept in a ref.
 */
import { useEffect, useRef, useState } from 'react';
import { type PointerEvent, View, type ViewStyle } from 'react-native';
import { useReducedMotion } from '../motion/reduced-motion';
import { followFinger, isAway, TOUCH_SLOP, type ToastMotionProps } from './toast-motion';

/** The browser moves toasts by its own means: the motion libraries would come with the app's start for them alone. */
export function ToastMotion({ children, outwards, isLeaving, onHold, onSwipedAway, onGone }: ToastMotionProps) {
  // With reduced motion the styles switch at once, and the timer for onGone shrinks to zero along
  // with them.
  const duration = useReducedMotion() ? 0 : 250;
  const [hasCome, setCome] = useState(false);
  const [shift, setShift] = useState(0);
  const [isDragged, setDragged] = useState(false);
  // Kept in a ref because nothing drawn depends on it directly; only shift has to cause a redraw.
  // Velocity is in pixels per second.
  const finger = useRef({ start: 0, at: 0, time: 0, velocity: 0 });
  // While this is false the place has no height and a bottom margin of -8, which cancels the gap
  // of 8 between toasts in ToastHost.
  const isHere = hasCome && !isLeaving;

  // The first draw has to show the hidden state, as a CSS transition needs a starting point. The
  // next frame then switches to the visible one.
  useEffect(() => {
    const frame = requestAnimationFrame(() => setCome(true));
    return () => cancelAnimationFrame(frame);
  }, []);
  useEffect(() => {
    if (!isLeaving) return;
    const timer = setTimeout(onGone, duration);
    // Cancels the report if the toast is called back or unmounted before the time is up.
    return () => clearTimeout(timer);
  }, [isLeaving, onGone, duration]);

  const touch = ({ nativeEvent: { clientY }, timeStamp }: PointerEvent) => {
    finger.current = { start: clientY, at: clientY, time: timeStamp, velocity: 0 };
  };
  const drag = ({ nativeEvent, timeStamp, currentTarget }: PointerEvent) => {
    const { buttons, clientY, pointerId } = nativeEvent;
    // A mouse also sends moves while it only hovers; without a pressed button they are not a drag.
    if (buttons === 0) return;
    const { start, at, time } = finger.current;
    if (!isDragged) {
      // Below the threshold nothing is recorded, so a small tremble still counts as a press.
      if (Math.abs(clientY - start) < TOUCH_SLOP) return;
      // From here on the finger moves the toast and presses nothing on it.
      (currentTarget as unknown as Element).setPointerCapture(pointerId);
      setDragged(true);
      onHold(true);
    }
    // Speed of the latest step alone: 12 pixels in 16 ms are 750 per second. Two events with the
    // same time stamp give 0 instead of a division by zero.
    const velocity = timeStamp > time ? ((clientY - at) * 1000) / (timeStamp - time) : 0;
    finger.current = { start, at: clientY, time: timeStamp, velocity };
    setShift(followFinger(clientY - start, outwards));
  };
  const release = () => {
    // A plain press ends here too and must not trigger a swipe or end a hold that the drag didn't
    // start.
    if (!isDragged) return;
    setDragged(false);
    onHold(false);
    const { start, at, velocity } = finger.current;
    // As on native, a positive value means towards the toast's own edge, and after a swipe away
    // shift keeps its last value.
    if (isAway((at - start) * outwards, velocity * outwards)) onSwipedAway();
    else setShift(0);
  };

  const pace = `${duration}ms cubic-bezier(0.16, 1, 0.3, 1)`;
  // The place folds with the toast, so that its neighbours slide instead of jumping.
  const place = {
    display: 'grid',
    gridTemplateRows: isHere ? '1fr' : '0fr',
    marginBottom: isHere ? 0 : -8,
    transition: `grid-template-rows ${pace}, margin-bottom ${pace}`,
  } as unknown as ViewStyle;
  // With pan-x the browser leaves vertical moves to drag; otherwise it could scroll the page and
  // cancel the pointer. The transition is off during a drag, so the toast stays under the finger
  // without delay.
  const motion = {
    minHeight: 0,
    opacity: isHere ? 1 : 0,
    touchAction: 'pan-x',
    transform: `translateY(${shift + (isHere ? 0 : 24 * outwards)}px)`,
    transition: isDragged ? 'none' : `opacity ${pace}, transform ${pace}`,
  } as unknown as ViewStyle;
  return (
    <View style={place} pointerEvents={isLeaving ? 'none' : 'auto'}>
      <View style={motion} onPointerDown={touch} onPointerMove={drag} onPointerUp={release} onPointerCancel={release}>
        {children}
      </View>
    </View>
  );
}
