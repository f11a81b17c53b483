import { readFile, stat } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname, join, normalize, sep } from 'node:path';
import { decodeUriPart } from '@core/services/utilities/decode-uri';

const TYPES: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.map': 'application/json; charset=utf-8',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.wasm': 'application/wasm',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
};

/** Serves the app's browser build; every path that names no file is one of the app's own screens. */
export function appFiles(folder: string, rewritePage: (html: string) => string) {
  const pageOf = async (path: string) => rewritePage(await readFile(path, 'utf8'));
  return async (request: IncomingMessage, response: ServerResponse) => {
    const path = decodeUriPart(new URL(request.url ?? '/', 'http://app').pathname);
    const file = join(folder, normalize(path));
    const isInside = file.startsWith(folder + sep);
    const found = isInside && (await isFile(file)) ? file : null;
    if (!found && TYPES[extname(path)]) {
      response.writeHead(404).end();
      return;
    }
    const served = found ?? join(folder, 'index.html');
    // The bundler puts a hash of the content into these names.
    const isHashed = path.startsWith('/_expo/static/') || path.startsWith('/assets/');
    response
      .writeHead(200, {
        'content-type': TYPES[extname(served)] ?? 'application/octet-stream',
        'cache-control': isHashed && found ? 'public, max-age=31536000, immutable' : 'no-cache',
      })
      .end(await (extname(served) === '.html' ? pageOf(served) : readFile(served)));
  };
}

const isFile = (path: string) =>
  stat(path).then(
    (found) => found.isFile(),
    () => false,
  );
