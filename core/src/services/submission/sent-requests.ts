export const IDEMPOTENCY_KEY = 'Idempotency-Key';

/** What the request road knows of a submission's sendings; one can have several, all under the same key. */
interface Sendings {
  /** One before the last got no answer that tells its outcome. */
  isEarlierOpen: boolean;
  last: 'none' | 'open' | 'refused';
}

const sendings = new Map<string, Sendings>();

const find = (key: unknown) => (typeof key === 'string' ? sendings.get(key) : undefined);

/** `isRepeated`: an earlier attempt under this key may have been carried out. */
export const followKey = (key: string, isRepeated: boolean) =>
  sendings.set(key, { isEarlierOpen: isRepeated, last: 'none' });
export const forgetKey = (key: string) => sendings.delete(key);

/** From here on the service may have carried it out. */
export function noteSent(key: unknown) {
  const known = find(key);
  if (!known) return;
  known.isEarlierOpen ||= known.last === 'open';
  known.last = 'open';
}

/** The service has plainly said no to the last sending. */
export function noteRefused(key: unknown) {
  const known = find(key);
  if (known) known.last = 'refused';
}

export const isEarlierOpen = (key: string) => find(key)?.isEarlierOpen === true;
export const mayHaveArrived = (key: string) => isEarlierOpen(key) || find(key)?.last === 'open';
