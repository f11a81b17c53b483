import type { HostName } from './types.ts';

export interface LoggedRequest {
  at: string;
  host: HostName | 'socket';
  method: string;
  path: string;
  query: string;
  body?: unknown;
  memberId: string;
  /** 0 while it runs and when no answer was given. */
  status: number;
  /** Nothing here answers this path: the app asks for something that was never built, or asks wrongly. */
  unknown?: true;
  /** The rule of a test that changed the answer. */
  fault?: string;
}

const KEPT = 5000;

export class RequestLog {
  entries: LoggedRequest[] = [];

  add(entry: LoggedRequest): LoggedRequest {
    this.entries.push(entry);
    if (this.entries.length > KEPT) this.entries.shift();
    return entry;
  }
}
