import type { ReactNode } from 'react';

export interface PortalHostProps {
  children?: ReactNode;
}

export interface PortalProps extends PortalHostProps {
  /** Only what it holds, and what lies above it, can be used meanwhile. */
  isModal?: boolean;
}
