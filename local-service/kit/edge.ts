import type { IncomingMessage, ServerResponse } from 'node:http';
import type { Answer } from './types.ts';

/**
 * Browsers forbid an app to set `Cookie` and `User-Agent` or to read `Set-Cookie`. The app's browser side sends and
 * reads them under these names, and nothing behind this file knows of it.
 */
const COOKIE = 'x-app-cookie';
const USER_AGENT = 'x-app-user-agent';
const SET_COOKIE = 'x-app-set-cookie';

const comesFromApp = (request: IncomingMessage) => COOKIE in request.headers || USER_AGENT in request.headers;

export function readHeaders(request: IncomingMessage): Record<string, string> {
  const headers: Record<string, string> = {};
  for (const [name, value] of Object.entries(request.headers)) {
    if (value !== undefined) headers[name] = Array.isArray(value) ? value.join(', ') : value;
  }
  if (!comesFromApp(request)) return headers;

  // What the browser adds by itself is not what the app sent.
  delete headers.cookie;
  if (headers[COOKIE]) headers.cookie = headers[COOKIE];
  if (headers[USER_AGENT]) headers['user-agent'] = headers[USER_AGENT];
  delete headers[COOKIE];
  delete headers[USER_AGENT];
  return headers;
}

export function readCookies(header = ''): Record<string, string> {
  const cookies: Record<string, string> = {};
  for (const part of header.split(';')) {
    const [name = '', ...value] = part.split('=');
    if (name.trim()) cookies[name.trim()] = value.join('=').trim();
  }
  return cookies;
}

/** Real services send null for an optional field that is empty, so this one does too. */
const nullForMissing = (_: string, value: unknown) => (value === undefined ? null : value);

export function writeAnswer(request: IncomingMessage, response: ServerResponse, answer: Answer) {
  const headers: Record<string, string | string[]> = { 'cache-control': 'no-store', ...answer.headers };
  if (answer.setCookies?.length) {
    if (comesFromApp(request)) headers[SET_COOKIE] = JSON.stringify(answer.setCookies);
    else headers['set-cookie'] = answer.setCookies;
  }

  const { body } = answer;
  if (body === undefined) {
    response.writeHead(answer.status, headers).end();
    return;
  }
  if (body instanceof Uint8Array || (typeof body === 'string' && headers['content-type'])) {
    response.writeHead(answer.status, headers).end(body);
    return;
  }
  response
    .writeHead(answer.status, { 'content-type': 'application/json; charset=utf-8', ...headers })
    .end(JSON.stringify(body, nullForMissing));
}
