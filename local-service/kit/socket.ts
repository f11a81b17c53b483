import type { WebSocket } from 'ws';
import type { World } from './world.ts';

/** The real-time side. A subsystem that speaks over it takes each connection here. */
export interface SocketService {
  accept: (socket: WebSocket, context: { world: World; now(): Date }) => void;
  /** A test dropped the world: whatever was being told to the connections is over. */
  reset?: () => void;
}
