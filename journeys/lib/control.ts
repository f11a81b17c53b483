import type { Fault, FaultRule } from '../../local-service/kit/faults.ts';
import { matchPath } from '../../local-service/kit/paths.ts';
import type { LoggedRequest } from '../../local-service/kit/request-log.ts';
import type { Refusal } from '../../local-service/kit/types.ts';
import { findOpenFields, findOptionalFields } from '../../scripts/lib/optional-fields.ts';

type Where = Omit<FaultRule, 'fault' | 'path'>;

/** What a test may do to the local service, and what it may ask it. */
export class ServiceControl {
  constructor(private readonly url: string) {}

  /** Back to the first day: world, clock, faults and log. */
  reset = () => this.send('POST', '/reset');

  /** Sets the service's time; from there it runs on. The app's own clock stays. */
  setClock = (now: Date | string) => this.send('POST', '/clock', { now: new Date(now).toISOString() });

  /** What moves by the service's time waits for the next call, however slow the machine is. */
  stopClock = (now: Date) => this.send('POST', '/clock/stop', { now: now.toISOString() });

  async now(): Promise<Date> {
    const { now } = (await this.send('GET', '/clock')) as { now: string };
    return new Date(now);
  }

  /** A subsystem's piece of the world, as JSON; null before anything asked for it. */
  world = <T>(name: string) => this.send('GET', `/world/${encodeURIComponent(name)}`) as Promise<T>;

  /** Every request that the app has sent, oldest first. */
  log = () => this.send('GET', '/log') as Promise<LoggedRequest[]>;

  /** The requests to one path, written as a route: `requests('POST', '/rent/:unitUuid/payments')`. */
  async requests(method: string, path: string): Promise<LoggedRequest[]> {
    const log = await this.log();
    return log.filter((entry) => entry.method === method && matchPath(path, entry.path));
  }

  /** Changes the answers to the next request to a path, or to the next `times`. */
  fault = (path: string, fault: Fault, where: Where = {}) => this.send('POST', '/faults', { path, fault, ...where });

  delay = (path: string, ms: number, where?: Where) => this.fault(path, { kind: 'delay', ms }, where);
  /** The request waits for `clearFaults`, however slow the machine is. */
  hold = (path: string, where?: Where) => this.fault(path, { kind: 'hold' }, where);
  refuse = (path: string, refusal: Refusal, where?: Where) => this.fault(path, { kind: 'refuse', ...refusal }, where);
  /** The service does what it was asked to, and the app never hears of it. */
  loseAnswer = (path: string, where?: Where) => this.fault(path, { kind: 'lose-answer' }, where);
  drop = (path: string, where?: Where) => this.fault(path, { kind: 'drop' }, where);
  silence = (path: string, where?: Where) => this.fault(path, { kind: 'silence' }, where);
  /** The service answers these fields with other values, or with null for a missing one. */
  changeAnswer = (path: string, fields: Record<string, unknown>, where?: Where) =>
    this.fault(path, { kind: 'change-answer', fields }, { times: 'always', ...where });
  /** Every answer comes without what the app's records declare as optional. */
  dropOptionalFields = () =>
    this.changeAnswer('/*', Object.fromEntries(findOptionalFields().map((name) => [name, null])));
  /** Every answer has statuses and kinds that the app doesn't know. */
  sendUnknownValues = () =>
    this.changeAnswer('/*', Object.fromEntries(findOpenFields().map((name) => [name, 'SOMETHING_NEW'])));
  challenge = (path: string, code: string, customProperties?: Record<string, unknown>, where?: Where) =>
    this.fault(path, { kind: 'challenge', code, customProperties }, where);

  clearFaults = () => this.send('DELETE', '/faults');

  /** Every host is out of reach until `resume`; the world stays as it is. */
  stop = () => this.send('POST', '/down', { isDown: true });
  resume = () => this.send('POST', '/down', { isDown: false });

  private async send(method: string, path: string, body?: unknown): Promise<unknown> {
    const response = await fetch(`${this.url}/-/control${path}`, {
      method,
      // The service may close a kept connection just when the next request is written.
      headers: { 'content-type': 'application/json', connection: 'close' },
      body: body === undefined ? undefined : JSON.stringify(body),
    });
    const answer = await response.json();
    if (!response.ok) throw new Error(`The control endpoint refused ${method} ${path}: ${answer.message}`);
    return answer;
  }
}
