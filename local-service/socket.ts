import type { SocketService } from './kit/socket.ts';

/** Who speaks over the real-time socket. */
export const socket: SocketService | null = null;
