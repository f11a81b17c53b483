import { within } from '@platform/time-limit';
import { NtpClientError } from './ntp-client-error';
import type { TimeRequest } from './types';

async function ask(url: string): Promise<number> {
  const sentAt = performance.now();
  const response = await fetch(url, { cache: 'no-store', credentials: 'omit' });
  const { now } = (await response.json()) as { now?: string };
  const receivedAt = Date.now();
  const serviceTime = Date.parse(now ?? '');
  if (!response.ok || Number.isNaN(serviceTime)) throw new Error(`No time in an answer with status ${response.status}`);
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
