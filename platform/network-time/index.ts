import { within } from '@platform/time-limit';
import { askService } from './ask-service';
import { exchangeDatagrams } from './datagram';
import { NtpClientError } from './ntp-client-error';
import { makeQuestion, readAnswer } from './sntp-packet';
import type { MeasureClockError } from './types';

const NTP_PORT = 123;

async function askTimeServer(address: string, timeout: number): Promise<number> {
  const [host = address, port] = address.split(':');
  const question = makeQuestion();
  const sentAt = Date.now();
  try {
    const exchange = exchangeDatagrams(question, host, port ? Number(port) : NTP_PORT, timeout);
    const answer = await within(timeout, exchange, 'Request timed out');
    const receivedAt = Date.now();
    const server = readAnswer(answer, question);
    // Both ways count alike, so that a slow one does not shift the clock.
    return (server.receivedAt - sentAt + (server.sentAt - receivedAt)) / 2;
  } catch (failure) {
    throw new NtpClientError(failure, address);
  }
}

let next = 0;

/** Asks one time server; where none can be reached, as in many guest networks, the service tells the time. */
export const measureClockError: MeasureClockError = async ({ servers, serviceUrl, timeout }) => {
  const server = servers[next % servers.length];
  try {
    if (server) return await askTimeServer(server, timeout);
  } catch {
    // Another one has its turn at the next synchronisation.
    next += 1;
  }
  return askService({ serviceUrl, timeout });
};
