import type { ReactElement } from 'react';

/** A browser gives the finger to the innermost part that scrolls. */
export const NestedScroll = ({ children }: { children: ReactElement }) => children;
