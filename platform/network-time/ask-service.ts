import { within } from '@platform/time-limit';
import { NtpClientError } from './ntp-client-error';
import type { TimeRequest } from './types';

/** Any response is dated, also that of a service without this path. A cache sends the original date, and its age. */
const dateOf = ({ headers }: Response) =>
  // The date is cut off at the full second.
  Date.parse(headers.get('date') ?? '') + 500 + Number(headers.get('age') ?? 0) * 1000;

async function ask(url: string): Promise<number> {
  const sentAt = performance.now();
  const response = await fetch(url, { cache: 'no-store', credentials: 'omit' });
  const body: { now?: string } | undefined = response.ok ? await response.json().catch(() => undefined) : undefined;
  const receivedAt = Date.now();
  const serviceTime = body?.now ? Date.parse(body.now) : dateOf(response);
  if (Number.isNaN(serviceTime)) throw new Error(`No time in an answer with status ${response.status}`);
  // The answer is as old as its way back, taken as half of the whole way.
  return serviceTime + (performance.now() - sentAt) / 2 - receivedAt;
}

/** The service's own clock, over HTTP. */
export async function askService({ serviceUrl, timeout }: Pick<TimeRequest, 'serviceUrl' | 'timeout'>) {
  try {
    return await within(timeout, ask(serviceUrl), 'Request timed out');
  } catch (failure) {
    throw new NtpClientError(failure, serviceUrl);
  }
}
