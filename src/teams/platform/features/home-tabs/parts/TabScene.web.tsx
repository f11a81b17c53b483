import { type CSSProperties, Fragment, type ReactNode, useLayoutEffect, useRef } from 'react';

interface Props {
  isFocused: boolean;
  children: ReactNode;
}

const filling: CSSProperties = {
  position: 'absolute',
  inset: 0,
  display: 'flex',
  flexDirection: 'column',
  outline: 'none',
};
/** The browser keeps what it has worked out for the tab, so that it is back within a frame. */
const hidden: CSSProperties = { ...filling, visibility: 'hidden', contentVisibility: 'hidden' };

/** A browser's tabs need nothing around them. */
export const TabScenes = Fragment;

/** One tab's place. */
export function TabScene({ isFocused, children }: Props) {
  const scene = useRef<HTMLDivElement>(null);
  const lastFocus = useRef<HTMLElement>(null);
  // A link in another tab has led here, or Back: what was pressed is out of reach now. The tab bar keeps the focus.
  useLayoutEffect(() => {
    if (!isFocused || !document.activeElement?.closest('[inert]')) return;
    const target = lastFocus.current?.isConnected ? lastFocus.current : scene.current;
    target?.focus({ preventScroll: true });
  }, [isFocused]);
  return (
    <div
      ref={scene}
      tabIndex={-1}
      inert={!isFocused}
      onFocus={({ target }) => {
        lastFocus.current = target;
      }}
      style={isFocused ? filling : hidden}
    >
      {children}
    </div>
  );
}
