import type { WebSocket } from 'ws';
import type { World } from './world.ts';

export const SOCKET_PATH = '/-/socket/connection/websocket';

export interface SocketContext {
  world: World;
  now(): Date;
}

export interface SocketService {
  accept: (socket: WebSocket, context: SocketContext) => void;
  /** Called when the world is reset, to close the connections that belonged to the old one. */
  reset?: () => void;
}
