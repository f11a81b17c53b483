import type { ReactNode } from 'react';

export interface TopLayerProps {
  /** It draws nothing now; what it draws next lies above all that has opened since. */
  isIdle?: boolean;
  /** Keeps an iPhone's screen reader from all that lies beneath. */
  isModal?: boolean;
  children?: ReactNode;
}
