import { type IncomingMessage, type ServerResponse, request as send } from 'node:http';
import { connect } from 'node:net';
import type { Duplex } from 'node:stream';
import { text } from 'node:stream/consumers';

/** Forwards the app's requests, and its hot-reload socket, to a running bundler. */
export function appProxy(address: string, rewritePage: (html: string) => string) {
  const target = new URL(address);
  const headersFor = (request: IncomingMessage) => {
    // Uncompressed, so that the page can be rewritten.
    const headers = { ...request.headers, host: target.host, 'accept-encoding': 'identity' };
    if (headers.origin) headers.origin = target.origin;
    return headers;
  };

  return {
    serve(request: IncomingMessage, response: ServerResponse) {
      const forwarded = send(
        {
          host: target.hostname,
          port: target.port,
          method: request.method,
          path: request.url,
          headers: headersFor(request),
        },
        (answer) => {
          const status = answer.statusCode ?? 502;
          if (!answer.headers['content-type']?.startsWith('text/html')) {
            answer.pipe(response.writeHead(status, answer.headers));
            return;
          }
          text(answer).then(
            (html) => response.writeHead(status, { 'content-type': 'text/html; charset=utf-8' }).end(rewritePage(html)),
            () => response.destroy(),
          );
        },
      );
      forwarded.on('error', () => {
        if (!response.headersSent) response.writeHead(502);
        response.end(`No bundler answers at ${address}.`);
      });
      response.on('close', () => forwarded.destroy());
      request.pipe(forwarded);
    },

    upgrade(request: IncomingMessage, socket: Duplex, head: Buffer) {
      const upstream = connect(Number(target.port || 80), target.hostname, () => {
        const lines = Object.entries(headersFor(request)).map(([name, value]) => `${name}: ${value}`);
        upstream.write(`${request.method} ${request.url} HTTP/1.1\r\n${lines.join('\r\n')}\r\n\r\n`);
        upstream.write(head);
        upstream.pipe(socket).pipe(upstream);
      });
      const end = () => {
        upstream.destroy();
        socket.destroy();
      };
      upstream.on('error', end);
      socket.on('error', end);
    },
  };
}
