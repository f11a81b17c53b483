import { askPartner } from '@platform/partner-sheet';
import { randomUuid } from '@platform/random';
import { assertStandInsEnabled } from '@platform/stand-in';
import type { IdentityVerificationKit } from './types';

const PARTNER = 'Phone verification';

let isStarted = false;

/** Stands in for the phone-verification partner's SDK. */
export const identityVerificationKit: IdentityVerificationKit = {
  async initialize() {
    assertStandInsEnabled(PARTNER);
    isStarted = true;
  },
  async authenticate() {
    if (!isStarted) throw new Error('The kit was not started');
    const choice = await askPartner({
      partner: PARTNER,
      icon: 'device-mobile-regular',
      title: 'Verify with your carrier',
      message: 'Your mobile carrier can confirm that this phone is yours. No code needed.',
      choices: { verify: 'Verify my phone' },
      simulate: { unknown: 'Carrier doesn’t recognize the phone' },
    });
    if (choice !== 'verify') throw new Error('The carrier does not know the phone');
    return { headers: {}, body: { snaToken: randomUuid() } };
  },
};
