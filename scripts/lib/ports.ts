/*
 * Looks for a TCP port that nothing uses, trying up to 100 in a row. A candidate must go
 * unanswered on both loopback addresses and then let a server listen on it. It is released again
 * before it is returned, not reserved for the caller.
 */
import { connect, createServer } from 'node:net';

/** Listening alone is not enough: another program may hold the port on one of the machine's addresses only. */
async function isFree(port: number): Promise<boolean> {
  const answers = await Promise.all(
    ['127.0.0.1', '::1'].map(
      (host) =>
        new Promise<boolean>((resolve) => {
          const socket = connect({ host, port, timeout: 500 });
          const settle = (answered: boolean) => {
            socket.destroy();
            resolve(answered);
          };
          socket.on('connect', () => settle(true));
          socket.on('error', () => settle(false));
          // Half a second of silence counts as no answer.
          socket.on('timeout', () => settle(false));
        }),
    ),
  );
  if (answers.some(Boolean)) return false;
  return new Promise((resolve) => {
    const server = createServer();
    server.on('error', () => resolve(false));
    // Resolving waits for the close, so the probe no longer holds the port.
    server.listen(port, () => server.close(() => resolve(true)));
  });
}

export async function findFreePort(first: number): Promise<number> {
  for (let port = first; port < first + 100; port++) {
    if (await isFree(port)) return port;
  }
  throw new Error(`No free port between ${first} and ${first + 99}.`);
}
