import { askPartner } from '@platform/partner-sheet';
import { areStandInsEnabled } from '@platform/stand-in';

export type IdentityCheckOutcome = 'approved' | 'denied' | 'canceled' | 'unavailable';

export interface IdentityCheckKit {
  /** Has the member photograph an ID. The service issues the token. */
  run(token: string): Promise<IdentityCheckOutcome>;
}

/** Stands in for the identity-check partner's SDK. */
export const identityCheckKit: IdentityCheckKit = {
  async run() {
    if (!areStandInsEnabled()) return 'unavailable';
    const choice = await askPartner({
      partner: 'Identity check',
      icon: 'user-regular',
      title: 'Verify your identity',
      message: 'Take a photo of your driver’s license or passport, then a quick selfie.',
      choices: { approved: 'Submit photos' },
      simulate: { denied: 'ID is rejected' },
    });
    return choice === 'approved' || choice === 'denied' ? choice : 'canceled';
  },
};
