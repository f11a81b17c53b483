import { type ReactNode, useDeferredValue } from 'react';

interface BegunProps {
  isThere: boolean | undefined;
  children: ReactNode;
}

/**
 * For a part of the feed that loads when it is first shown. What begins while the feed is open waits until it has loaded:
 * the whole feed would give way to its placeholder meanwhile, and lose its place.
 */
export const Begun = ({ isThere, children }: BegunProps) => useDeferredValue(isThere) && children;
