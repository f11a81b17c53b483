import { askPartner } from '@platform/partner-sheet';
import { randomUuid } from '@platform/random';
import { areStandInsEnabled, PartnerUnavailableError } from '@platform/stand-in';

/** What Venmo hands back when the member has agreed. */
export interface VenmoApproval {
  paymentMethodId: string;
  userName?: string;
  status: string;
  payerInfo?: { email: string; externalId: string; firstName: string; lastName: string; phoneNumber: string };
}

export type VenmoOutcome =
  { kind: 'approved'; approval: VenmoApproval } | { kind: 'canceled' } | { kind: 'failed'; message: string };

export interface VenmoLinkKit {
  /** Leads to Venmo and back. `userAgent` comes from `sanitizeUserAgent`. */
  connect(device?: { userAgent: string }): Promise<VenmoOutcome>;
}

/** Stands in for Venmo's own app. */
export const venmoLinkKit: VenmoLinkKit = {
  async connect() {
    if (!areStandInsEnabled()) return { kind: 'failed', message: new PartnerUnavailableError('Venmo').message };
    const choice = await askPartner({
      partner: 'Venmo',
      icon: 'logo-venmo-regular',
      title: 'Connect Venmo to Zelk',
      message: 'Zelk will be able to charge your Venmo account for payments you approve. You can disconnect anytime.',
      choices: { agree: 'Agree' },
      simulate: { fail: 'Connection fails' },
    });
    if (choice === 'fail') return { kind: 'failed', message: 'Venmo could not connect your account.' };
    if (choice !== 'agree') return { kind: 'canceled' };
    return { kind: 'approved', approval: { paymentMethodId: `venmo-${randomUuid()}`, status: 'APPROVED' } };
  },
};
