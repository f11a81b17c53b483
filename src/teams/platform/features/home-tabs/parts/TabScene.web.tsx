import { type CSSProperties, Fragment, type ReactNode } from 'react';

interface Props {
  isFocused: boolean;
  children: ReactNode;
}

const filling: CSSProperties = { position: 'absolute', inset: 0, display: 'flex', flexDirection: 'column' };
/** The browser keeps what it has worked out for the tab, so that it is back within a frame. */
const hidden: CSSProperties = { ...filling, visibility: 'hidden', contentVisibility: 'hidden' };

/** A browser's tabs need nothing around them. */
export const TabScenes = Fragment;

/** One tab's place. */
export function TabScene({ isFocused, children }: Props) {
  return (
    <div inert={!isFocused} style={isFocused ? filling : hidden}>
      {children}
    </div>
  );
}
