import type { ScreenOptions } from '@core/services/navigation/route-entry';
import { useClosingPress } from '@kit/controls/press/double-press';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { type CSSProperties, type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { SCREEN } from './use-double-press-guard';

interface Props {
  options: ScreenOptions;
  isTop: boolean;
  isVisible: boolean;
  isLeaving: boolean;
  comesIn: boolean;
  /** The layer has arrived, or has left. */
  onRest(): void;
  onClose(): void;
  children: ReactNode;
}

const filling: CSSProperties = { position: 'absolute', inset: 0, display: 'flex', flexDirection: 'column' };
/** Keeps what the browser has worked out for the screen, so that it is back at once. */
const hidden: CSSProperties = { visibility: 'hidden', contentVisibility: 'hidden' };

const REST: Keyframe = { transform: 'none', opacity: 1 };

function away({ presentation, animation }: ScreenOptions): Keyframe | undefined {
  if (animation === 'none') return undefined;
  if (animation === 'fade') return { opacity: 0 };
  const rises = animation === 'slide_from_bottom' || (presentation !== undefined && presentation !== 'card');
  return rises ? { transform: 'translateY(100%)' } : { transform: 'translateX(32px)', opacity: 0 };
}

const staysStill = () => globalThis.matchMedia?.('(prefers-reduced-motion: reduce)').matches;

function move(element: HTMLElement | null, options: ScreenOptions, way: 'in' | 'out'): Promise<unknown> | undefined {
  const start = away(options);
  if (!element?.animate || !start || staysStill()) return undefined;
  const frames = way === 'in' ? [start, REST] : [REST, start];
  const easing = way === 'in' ? 'cubic-bezier(0.2, 0, 0, 1)' : 'cubic-bezier(0.4, 0, 1, 1)';
  return element.animate(frames, {
    duration: way === 'in' ? 250 : 180,
    easing,
    fill: way === 'in' ? 'none' : 'forwards',
  }).finished;
}

function sheetStyle({ sheetAllowedDetents, sheetCornerRadius = 24 }: ScreenOptions): CSSProperties {
  const detent = Array.isArray(sheetAllowedDetents) ? sheetAllowedDetents.at(-1) : undefined;
  return {
    ...filling,
    top: 'auto',
    overflow: 'hidden',
    borderTopLeftRadius: sheetCornerRadius,
    borderTopRightRadius: sheetCornerRadius,
    maxHeight: '92%',
    height: detent ? `${detent * 100}%` : undefined,
  };
}

/** One screen of the stack on the page: it comes in, lies still, is covered, and leaves. */
export function Layer({ options, isTop, isVisible, isLeaving, comesIn, onRest, onClose, children }: Props) {
  const layer = useRef<HTMLDivElement>(null);
  const panel = useRef<HTMLDivElement>(null);
  const scrim = useRef<HTMLButtonElement>(null);
  const lastFocus = useRef<Element | null>(null);
  const rest = useEffectEvent(onRest);
  const isSheet = options.presentation === 'formSheet';
  const pressBeside = useClosingPress(isTop, onClose);
  // In dark mode the sheet has the color of the screen behind it.
  const edge = `0 0 0 1px ${useZelkTheme().newTheme.color['element/foreground/contour/divider']}`;

  useLayoutEffect(() => {
    if (!comesIn && !isLeaving) return;
    let isCurrent = true;
    const way = isLeaving ? 'out' : 'in';
    if (scrim.current) void move(scrim.current, { animation: 'fade' }, way);
    const moved = move(panel.current, options, way);
    const arrive = () => {
      if (isCurrent) rest();
    };
    if (moved) moved.then(arrive, arrive);
    else arrive();
    return () => {
      isCurrent = false;
    };
  }, [comesIn, isLeaving]);

  // Who reads the page or moves by keys starts in the screen that opened, and is back where they were when it closes.
  useEffect(() => {
    const element = layer.current;
    if (!isTop || !element) return;
    if (!element.contains(document.activeElement)) {
      const target = lastFocus.current?.isConnected ? lastFocus.current : element;
      (target as HTMLElement).focus({ preventScroll: true });
    }
    const remember = () => {
      lastFocus.current = document.activeElement;
    };
    element.addEventListener('focusin', remember);
    return () => element.removeEventListener('focusin', remember);
  }, [isTop]);

  const closeByKey = useEffectEvent((event: KeyboardEvent) => {
    // What lies in front of the sheet has taken the key by now, if it is meant.
    if (event.key === 'Escape' && !event.defaultPrevented && !event.isComposing) onClose();
  });
  useEffect(() => {
    if (!isSheet || !isTop) return;
    // On the document: a button that is off for a moment, as while a partner's window is open, loses the focus.
    const listener = (event: KeyboardEvent) => closeByKey(event);
    document.addEventListener('keydown', listener);
    return () => document.removeEventListener('keydown', listener);
  }, [isSheet, isTop]);

  return (
    <div
      ref={layer}
      {...{ [SCREEN]: '' }}
      tabIndex={-1}
      inert={!isTop}
      style={{ ...filling, outline: 'none', overflow: 'hidden', ...(isVisible || isLeaving ? undefined : hidden) }}
    >
      {isSheet && (
        <button
          ref={scrim}
          type="button"
          aria-label="Close"
          onClick={pressBeside}
          style={{ ...filling, border: 0, backgroundColor: 'rgba(12, 14, 20, 0.48)' }}
        />
      )}
      <div ref={panel} style={isSheet ? { ...sheetStyle(options), boxShadow: edge } : filling}>
        {children}
      </div>
    </div>
  );
}
