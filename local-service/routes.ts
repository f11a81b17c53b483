import type { Route } from './kit/types.ts';
import { flagRoutes } from './subsystems/flags/routes.ts';
import { identityRoutes } from './subsystems/identity/routes.ts';
import { memberRoutes } from './subsystems/member/routes.ts';
import { pictureRoutes } from './subsystems/pictures/routes.ts';
import { startRoutes } from './subsystems/start/routes.ts';
import { timeRoutes } from './subsystems/time/routes.ts';

/** Every path that the service knows. A subsystem adds one line. */
export const routes: Route[] = [
  ...startRoutes,
  ...flagRoutes,
  ...identityRoutes,
  ...memberRoutes,
  ...pictureRoutes,
  ...timeRoutes,
];
