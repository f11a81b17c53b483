/**
 * A stand-in simulates a partner's SDK so that the app runs without it. In a production build it must never simulate
 * a success: it reports that it is unavailable, in the form that its kit's contract has for a failure.
 */
export const areStandInsEnabled = () => process.env.EXPO_PUBLIC_DEPLOYMENT_ENVIRONMENT !== 'production';

export const PARTNER_UNAVAILABLE = 'PARTNER_UNAVAILABLE';

export class PartnerUnavailableError extends Error {
  readonly code = PARTNER_UNAVAILABLE;

  constructor(partner: string) {
    super(`${partner} is unavailable right now.`);
    this.name = 'PartnerUnavailableError';
  }
}

/** Throws in a production build. `askPartner` calls it, so a stand-in that asks through the sheet is covered. */
export function assertStandInsEnabled(partner: string): void {
  if (!areStandInsEnabled()) throw new PartnerUnavailableError(partner);
}
