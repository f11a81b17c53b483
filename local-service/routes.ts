import type { Route } from './kit/types.ts';
import { identityRoutes } from './subsystems/identity/routes.ts';
import { pictureRoutes } from './subsystems/pictures/routes.ts';
import { startRoutes } from './subsystems/start/routes.ts';

/** Every path that the service knows. A subsystem adds one line. */
export const routes: Route[] = [...startRoutes, ...identityRoutes, ...pictureRoutes];
