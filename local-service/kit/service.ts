import { Clock } from './clock.ts';
import type { ContentField } from './content.ts';
import { Faults } from './faults.ts';
import { RequestLog } from './request-log.ts';
import type { SocketService } from './socket.ts';
import type { Route } from './types.ts';
import { World } from './world.ts';

/** What the service is made of; the subsystems bring the parts. */
export interface ServiceParts {
  routes: Route[];
  contentFields: ContentField[];
  socket: SocketService | null;
  memberOf: (token: string, world: World, now: Date) => string;
  /** Scheduled work. Each runs before every request and does whatever has come due on the service's clock. */
  jobs?: ((world: World) => void)[];
}

/** The running service as the control endpoint sees it. */
export class Service {
  readonly clock = new Clock();
  readonly world = new World(() => this.clock.now());
  readonly faults = new Faults();
  readonly log = new RequestLog();
  /** While true every host is out of reach; the app's own files still come. */
  isDown = false;

  constructor(readonly parts: ServiceParts) {}

  reset() {
    this.world.clear();
    this.clock.reset();
    this.faults.clear();
    this.log.entries = [];
    this.isDown = false;
    this.parts.socket?.reset?.();
  }
}
