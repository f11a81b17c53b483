import type { Route } from './kit/types.ts';

/** Every path that the service knows. A subsystem adds one line. */
export const routes: Route[] = [];
