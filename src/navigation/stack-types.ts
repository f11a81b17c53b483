import type { ReactElement, ReactNode } from 'react';
import type { AppScreen } from './screens';

export interface ScreenFrameProps {
  name: string;
  params: Record<string, unknown> | undefined;
  needsSignIn?: boolean;
  isModal: boolean;
  /** What lies beneath shows through. */
  isTransparent: boolean;
  children: ReactNode;
}

export interface RootStackProps {
  screens: readonly AppScreen[];
  /** What stands around each screen. */
  frame: (props: ScreenFrameProps) => ReactElement;
}
