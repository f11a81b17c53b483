import { randomUUID } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import { isRecord } from '@core/services/utilities/is-record';
import { z } from 'zod';
import { isAnswer, RefusalError, refuse } from './answer.ts';
import { answerContent } from './content.ts';
import { readCookies, readHeaders } from './edge.ts';
import type { Fault, Faults } from './faults.ts';
import { maskBody, maskPath, maskQuery } from './mask-secrets.ts';
import { bySpecificity, matchPath } from './paths.ts';
import { readBody } from './read-body.ts';
import { answerOnce, idempotencyKeyOf } from './replay.ts';
import type { LoggedRequest } from './request-log.ts';
import type { Service } from './service.ts';
import type { Answer, Exchange, HostName, Method, Refusal, Route } from './types.ts';
import { piece } from './world.ts';

/** No answer: the connection is closed, or left open for ever. */
export type Outcome = Answer | 'drop' | 'silence';

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** Filled by the identity server. */
const proofs = piece('identity.proofs', () => new Set<string>());

/** A failure of the service's own may pass. */
const mayPass = (status: number) => status === 429 || (status >= 500 && status !== 501);

export function errorAnswer({ status, ...error }: Refusal): Answer {
  return {
    status,
    body: {
      error: {
        code: error.code,
        message: error.message ?? error.code,
        retry: error.retry ?? mayPass(status),
        humanReadableMessage: error.humanReadableMessage ?? false,
        requestId: randomUUID(),
        customProperties: error.customProperties ?? {},
      },
    },
  };
}

/** Answers one request to one host. */
export async function handle(
  service: Service,
  request: IncomingMessage,
  host: HostName,
  address: { path: string; query: URLSearchParams },
): Promise<Outcome> {
  const headers = readHeaders(request);
  const method = (request.method ?? 'GET') as Method;
  const token = headers.authorization?.replace(/^Bearer /, '') ?? '';
  const entry = service.log.add({
    at: service.clock.now().toISOString(),
    host,
    method,
    path: address.path,
    query: maskQuery(address.query),
    memberId: token ? service.parts.memberOf(token, service.world, service.clock.now()) : '',
    status: 0,
  });
  if (service.isDown) return 'drop';

  try {
    for (const job of service.parts.jobs ?? []) job(service.world);
    const { body, requestToken } = takeRequestToken(await readBody(request));
    entry.body = maskBody(body);
    const exchange: Exchange = {
      method,
      path: address.path,
      params: {},
      query: address.query,
      headers,
      cookies: readCookies(headers.cookie),
      body,
      memberId: entry.memberId,
      requestToken,
      world: service.world,
      now: () => service.clock.now(),
    };
    const outcome = await withFaults(service, exchange, entry);
    if (typeof outcome === 'object') entry.status = outcome.status;
    return outcome;
  } catch (error) {
    const answer = toErrorAnswer(error);
    entry.status = answer.status;
    return answer;
  }
}

function toErrorAnswer(error: unknown): Answer {
  if (error instanceof RefusalError) return errorAnswer(error.refusal);
  console.error(error);
  return errorAnswer({ status: 500, code: 'INTERNAL_ERROR', message: String(error), retry: true });
}

/** The proof of a passed challenge travels in the body; what remains is what the route was written for. */
function takeRequestToken(body: unknown): { body: unknown; requestToken: string } {
  const device = isRecord(body) ? body.zelkDeviceInformation : undefined;
  if (!isRecord(body) || !isRecord(device)) return { body, requestToken: '' };
  const { requestToken, ...facts } = device;
  const { zelkDeviceInformation: _taken, ...rest } = body;
  return {
    body: Object.keys(facts).length > 0 ? { ...rest, zelkDeviceInformation: facts } : rest,
    requestToken: typeof requestToken === 'string' ? requestToken : '',
  };
}

async function withFaults(service: Service, exchange: Exchange, entry: LoggedRequest): Promise<Outcome> {
  const host = entry.host as HostName;
  const work = host === 'content' ? () => content(service, exchange, entry) : prepare(service, exchange, entry);
  const fault = service.faults.take({
    host,
    method: exchange.method,
    path: exchange.path,
    requestToken: exchange.requestToken,
    authorization: exchange.headers.authorization ?? '',
    isProof: (text) => proofs(service.world).has(text),
  });
  if (!fault) return work();
  entry.fault = fault.kind;
  return meet(fault, work, service.faults);
}

/**
 * A copy: the stored answer to a repeated request stays as it is. Null stands for a missing field, and a text doesn't
 * take the place of a record, a list or a yes or no.
 */
function withFields(body: unknown, fields: Record<string, unknown>): unknown {
  if (typeof body !== 'object' || body instanceof Uint8Array) return body;
  return JSON.parse(
    JSON.stringify(body, (name, value) => {
      if (!Object.hasOwn(fields, name)) return value;
      const isOther = value !== null && ['object', 'boolean'].includes(typeof value);
      return isOther && typeof fields[name] === 'string' ? value : (fields[name] ?? undefined);
    }),
  );
}

async function meet(fault: Fault, work: () => Promise<Answer>, faults: Faults): Promise<Outcome> {
  switch (fault.kind) {
    case 'delay':
      await pause(fault.ms);
      return work();
    case 'hold':
      await faults.waitForClear();
      return work();
    case 'refuse':
      return errorAnswer(fault);
    case 'challenge':
      return errorAnswer({ ...fault, status: fault.status ?? 403 });
    case 'lose-answer': {
      await work();
      return fault.status ? errorAnswer({ status: fault.status, code: 'GATEWAY_TIMEOUT' }) : 'drop';
    }
    case 'change-answer': {
      const answer = await work();
      return { ...answer, body: withFields(answer.body, fault.fields) };
    }
    default:
      return fault.kind;
  }
}

/** The work that waits behind a path. A path that nobody answers is refused even when a test wanted a fault there. */
function prepare(service: Service, exchange: Exchange, entry: LoggedRequest): () => Promise<Answer> {
  const found = findRoute(service.parts.routes, entry.host as HostName, exchange);
  if (!found) {
    entry.unknown = true;
    throw refuse({ status: 501, code: 'UNKNOWN_PATH', message: `Nobody answers ${exchange.method} ${exchange.path}` });
  }
  entry.path = maskPath(entry.path, found.params);
  return () => work(service, { ...exchange, params: found.params }, found.route);
}

async function work(service: Service, exchange: Exchange, route: Route): Promise<Answer> {
  if ((route.auth ?? route.host === 'api') && !exchange.memberId) {
    throw refuse({ status: 401, code: 'UNAUTHORIZED', message: 'No valid bearer token came with the request.' });
  }
  const body = checkBody(route, exchange.body);
  const run = async () => toAnswer(await route.handle({ ...exchange, body } as Exchange<never>));
  if (exchange.method === 'GET') return run();
  return answerOnce(
    service.world,
    {
      owner: `${exchange.memberId} ${exchange.method} ${route.host}${exchange.path}`,
      key: idempotencyKeyOf(exchange.headers, exchange.body),
      body: exchange.body,
    },
    run,
  );
}

function findRoute(routes: Route[], host: HostName, { method, path }: Exchange) {
  const fitting = routes
    .filter((route) => route.host === host && route.method === method)
    .flatMap((route) => {
      const params = matchPath(route.path, path);
      return params ? [{ route, params }] : [];
    });
  return fitting.sort((a, b) => bySpecificity(a.route.path, b.route.path))[0];
}

function checkBody(route: Route, body: unknown): unknown {
  const isEmpty = body === undefined || (isRecord(body) && Object.keys(body).length === 0);
  if (!route.body) {
    if (isEmpty) return undefined;
    throw refuse({ status: 400, code: 'INVALID_REQUEST', message: `${route.method} ${route.path} takes no body.` });
  }
  const checked = route.body.safeParse(body ?? {});
  if (checked.success) return checked.data;
  throw refuse({
    status: 400,
    code: 'INVALID_REQUEST',
    message: z.prettifyError(checked.error),
    customProperties: { issues: checked.error.issues },
  });
}

function toAnswer(value: unknown): Answer {
  if (isAnswer(value)) return value;
  return value === undefined ? { status: 204 } : { status: 200, body: value };
}

async function content(service: Service, exchange: Exchange, entry: LoggedRequest): Promise<Answer> {
  const { query, variables, operationName } = isRecord(exchange.body) ? exchange.body : {};
  if (typeof query !== 'string') throw refuse({ status: 400, code: 'INVALID_REQUEST', message: 'No query.' });

  const result = answerContent(
    service.parts.contentFields,
    {
      query,
      variables: isRecord(variables) ? variables : {},
      operationName: typeof operationName === 'string' ? operationName : undefined,
    },
    { world: service.world, now: () => service.clock.now() },
  );
  if (result.unknown.length > 0) {
    entry.unknown = true;
    const errors = result.unknown.map((name) => ({ message: `The content service has no root field "${name}".` }));
    return { status: 501, body: { errors } };
  }
  return { status: 200, body: { data: result.data } };
}
