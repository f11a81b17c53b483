import { randomUuid } from '@platform/random';
import { assertStandInsEnabled } from '@platform/stand-in';
import type { IdentityVerificationKit } from './types';

/** Stands in for the partner's kit, which can't be had here: a person or a test says whether the carrier agrees. */
export function makeStandIn(ask: (question: string) => Promise<boolean>): IdentityVerificationKit {
  let isStarted = false;
  return {
    async initialize() {
      assertStandInsEnabled('Phone verification');
      isStarted = true;
    },
    async authenticate() {
      if (!isStarted) throw new Error('The kit was not started');
      if (!(await ask('Does the carrier recognise this phone?')))
        throw new Error('The carrier does not know the phone');
      return { headers: {}, body: { snaToken: randomUuid() } };
    },
  };
}
