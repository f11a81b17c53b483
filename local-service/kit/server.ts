/*
 * Puts the local service and the app behind one HTTP server. Each request and each upgrade has to
 * pass `rejectionStatus` first; then the path decides who answers. Paths under `/-/` go to the
 * control function or to `handle`, and the others to a bundler's proxy or a folder of built files.
 * Upgrades reach Node's server as an event of their own, so they take a second way, which ends at
 * the service's socket or at the proxy. Both ways catch what is thrown, so one failing request
 * doesn't end the process. The caller gets the server back and still has to call `listen`.
 */
import { createServer, type IncomingMessage, type Server, type ServerResponse, STATUS_CODES } from 'node:http';
import type { Duplex } from 'node:stream';
import { WebSocketServer } from 'ws';
import { appFiles } from './app-files.ts';
import { appProxy } from './app-proxy.ts';
import { MINUTE_MS } from './clock.ts';
import { writeAnswer } from './edge.ts';
import { handle } from './handle.ts';
import { maskQuery } from './mask-secrets.ts';
import { addPhoneFrame } from './phone-frame.ts';
import { rejectionStatus } from './request-guard.ts';
import type { Service } from './service.ts';
import { SOCKET_PATH } from './socket.ts';
import type { Answer, HostName } from './types.ts';

/**
 * The names that may follow `/-/`. `control` is not among them, so without a control function its
 * paths end in a 404.
 */
const HOSTS: HostName[] = [
  'api',
  'identity',
  'web',
  'content',
  'flags',
  'static',
  'pictures',
  'updates',
  'brand',
  'partner',
];

/**
 * With both a folder and an address, the address wins. With neither, paths outside `/-/` get a
 * 404.
 */
export interface AppSource {
  /** A folder with the browser build … */
  folder?: string;
  /** Keeps the app at the size of a phone in a larger window. */
  hasPhoneSize?: boolean;
  /** … or a running bundler. */
  address?: string;
}

type Control = (service: Service, request: IncomingMessage, path: string) => Promise<Answer>;

/** One server: `/-/<host>/…` is the service, everything else is the app. */
export function serve(service: Service, app: AppSource, control: Control | null, allowedHosts: string[] = []): Server {
  const rewritePage = app.hasPhoneSize ? addPhoneFrame : (html: string) => html;
  const proxy = app.address ? appProxy(app.address, rewritePage) : null;
  const files = app.folder ? appFiles(app.folder, rewritePage) : null;

  async function respond(request: IncomingMessage, response: ServerResponse) {
    const rejection = rejectionStatus(request, allowedHosts);
    if (rejection) {
      response.writeHead(rejection).end(STATUS_CODES[rejection]);
      return;
    }
    const url = new URL(request.url ?? '/', 'http://service');
    // The app keeps its three environments apart by path; here they are one.
    const [, name = '', rest = ''] = /^\/-\/(?:staging\/|dev\/)?([a-z]+)(\/.*)?$/.exec(url.pathname) ?? [];
    // For `/-/dev/api/payments`, `name` is `api` and `rest` is `/payments`. A path that doesn't
    // fit the pattern leaves both empty and falls through to the app or the 404 below.
    if (name === 'control' && control) {
      writeAnswer(request, response, await control(service, request, rest));
      return;
    }
    const host = HOSTS.find((candidate) => candidate === name);
    if (host) {
      const outcome = await handle(service, request, host, { path: rest || '/', query: url.searchParams });
      // A drop closes the connection without a status, which the client sees as a network error.
      // After `silence` nothing is written and the connection stays open, so the client keeps
      // waiting.
      if (outcome === 'drop') response.destroy();
      else if (outcome !== 'silence') writeAnswer(request, response, outcome);
      return;
    }
    // Whatever is left under `/-/` stops here, so a mistyped service path gets a 404 and not a
    // page of the app.
    if (url.pathname.startsWith('/-/')) response.writeHead(404).end();
    else if (proxy) proxy.serve(request, response);
    else if (files) await files(request, response);
    else response.writeHead(404).end('The service runs without the app.');
  }

  // With `noServer`, `ws` adds no upgrade listener of its own; connections reach it only through
  // `handleUpgrade`, after the checks.
  const sockets = new WebSocketServer({ noServer: true });

  function upgrade(request: IncomingMessage, stream: Duplex, head: Buffer) {
    const rejection = rejectionStatus(request, allowedHosts);
    if (rejection) {
      rejectUpgrade(stream, rejection);
      return;
    }
    const url = new URL(request.url ?? '/', 'http://service');
    // Drops the environment as `respond` does: `/-/dev/x` is compared as `/-/x`.
    if (url.pathname.replace(/^\/-\/(?:staging|dev)\//, '/-/') !== SOCKET_PATH) {
      if (proxy) proxy.upgrade(request, stream, head);
      else stream.destroy();
      return;
    }
    const { socket } = service.parts;
    if (!socket || service.isDown) {
      logSocket(service, url, 501);
      rejectUpgrade(stream, 501);
      return;
    }
    logSocket(service, url, 101);
    sockets.handleUpgrade(request, stream, head, (connection) => {
      // A malformed frame is an 'error' event, which ends the process unless somebody listens.
      connection.on('error', () => connection.terminate());
      // `now` is a function, so the socket reads the service's clock at each call and not just
      // once when it connects.
      socket.accept(connection, { world: service.world, now: () => service.clock.now() });
    });
  }

  const server = createServer((request, response) => {
    respond(request, response).catch((error) => {
      console.error(error);
      // Once the headers are sent the status can't change any more; the answer can only be ended.
      if (!response.headersSent) response.writeHead(500);
      response.end();
    });
  });
  // Node closes idle connections after 5 s. A busy client notices too late, and its next request is lost.
  server.keepAliveTimeout = 10 * MINUTE_MS;
  server.on('upgrade', (request, stream, head) => {
    // Node stops handling a socket's errors once it is upgraded.
    stream.on('error', () => stream.destroy());
    try {
      upgrade(request, stream, head);
    } catch (error) {
      console.error(error);
      stream.destroy();
    }
  });
  return server;
}

/**
 * An upgrade comes with a bare stream and no response object, so the status line is written by
 * hand. The stream is destroyed only after the text has been flushed.
 */
function rejectUpgrade(stream: Duplex, status: number) {
  stream.end(`HTTP/1.1 ${status} ${STATUS_CODES[status]}\r\nconnection: close\r\n\r\n`, () => stream.destroy());
}

/**
 * `unknown` is set only when the service has no socket at all. One that is merely down also logs
 * 501, but without that mark.
 */
function logSocket(service: Service, url: URL, status: number) {
  service.log.add({
    at: service.clock.now().toISOString(),
    host: 'socket',
    method: 'GET',
    path: url.pathname,
    query: maskQuery(url.searchParams),
    memberId: '',
    status,
    ...(service.parts.socket ? {} : { unknown: true }),
  });
}
