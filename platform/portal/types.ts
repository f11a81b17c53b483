import type { ReactNode } from 'react';

export interface PortalBackgroundProps {
  children?: ReactNode;
}

export interface PortalHostProps extends PortalBackgroundProps {
  /** Something outside the host lies over all that it draws. */
  isCovered?: boolean;
}

export interface PortalProps extends PortalBackgroundProps {
  /** Only what it holds, and what lies above it, can be used meanwhile. */
  isModal?: boolean;
}
