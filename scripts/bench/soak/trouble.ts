/*
 * Arms the service with at most one fault for the path of a kind of payment, drawn from the seeded
 * numbers so that a run can be repeated. Two tables map a fault's name to the call that sets it
 * up. Faults armed earlier are cleared first, so they don't pile up, and the caller gets the name
 * back for its notes, or undefined when the request is left alone.
 */
import type { ServiceControl } from '../../../journeys/lib/control.ts';
import type { Kind } from './kinds.ts';
import type { Random } from './random.ts';

const METHOD = { method: 'POST' };
/** Browsers and the app repeat a request by themselves, so one lost answer would seldom show. */
const REPEATED = { ...METHOD, times: 5 };
const HASH = { requestHash: 'soak' };
const VERIFICATION = { requestVerificationId: 'soak', alternativeLoginMethods: ['pwd', 'sms'] };

type Trouble = (service: ServiceControl, path: string) => Promise<unknown>;

const LOST: Record<string, Trouble> = {
  'answer lost once': (service, path) => service.loseAnswer(path, METHOD),
  'answer lost': (service, path) => service.loseAnswer(path, REPEATED),
  'answer lost at the gateway': (service, path) => service.fault(path, { kind: 'lose-answer', status: 504 }, REPEATED),
  'request lost': (service, path) => service.drop(path, REPEATED),
  unavailable: (service, path) => service.refuse(path, { status: 503, code: 'UNAVAILABLE' }, METHOD),
  'too many requests': (service, path) => service.refuse(path, { status: 429, code: 'TOO_MANY' }, METHOD),
};
const CHECKS: Record<string, Trouble> = {
  'step-up': (service, path) => service.challenge(path, 'STEP_UP_REQUIRED', VERIFICATION, METHOD),
  'one-time code': (service, path) => service.challenge(path, 'REQUEST_TOKEN_REQUIRED', HASH, METHOD),
};

/** What the next request of this kind may meet. Returns its name. */
export async function armTrouble(service: ServiceControl, { path }: Kind, random: Random): Promise<string | undefined> {
  await service.clearFaults();
  // One draw decides both whether and what: below 0.35 something gets lost or refused, from 0.35
  // to 0.5 a check comes, above that nothing.
  const luck = random.next();
  if (luck > 0.5) return undefined;
  const troubles = luck < 0.35 ? LOST : CHECKS;
  const name = random.pick(Object.keys(troubles));
  await troubles[name]?.(service, path);
  return name;
}
