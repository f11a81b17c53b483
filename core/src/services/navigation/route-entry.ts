import type { ComponentType } from 'react';

/** One screen of a screen list; the root navigator registers it as it stands. */
export interface RouteEntry {
  name: string;
  /** URL path, from `ScreenPaths`. */
  path?: string;
  component?: ComponentType<never>;
  /** Loads the screen's module when the route is first shown: `getComponent: lazyScreen(() => import(…))`. */
  getComponent?: () => ComponentType<never>;
  options?: Record<string, unknown>;
  getId?: (route: { params?: Record<string, unknown> }) => string | undefined;
}
