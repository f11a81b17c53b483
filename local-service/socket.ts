import type { SocketService } from './kit/socket.ts';
import { realtimeSocket } from './subsystems/realtime/connection.ts';

/** Serves the real-time socket. Features send to it with `publish` from `subsystems/realtime/channels.ts`. */
export const socket: SocketService = realtimeSocket;
