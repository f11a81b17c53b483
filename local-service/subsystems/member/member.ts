import { piece } from '../../kit/world.ts';
import { ADA_ID, BEN_ID, CORA_ID, DEV_ID } from '../start/members.ts';

/** What the service knows of a member beside their account. */
export interface MemberRecord {
  audienceIds: string[];
  popupCounts: Record<string, number>;
  /** Agreement type → when the member agreed. */
  agreements: Record<string, string>;
  /** When the member last entered a code that was sent to their phone. */
  phoneLastVerifiedAt?: string;
}

const records = piece(
  'member',
  (): Record<string, MemberRecord> => ({
    [ADA_ID]: {
      audienceIds: ['rent-in-network', 'brooklyn'],
      popupCounts: { methodPopup: 1 },
      agreements: { CREDIT_EDUCATION: '2025-05-12T14:03:00.000Z' },
    },
    [BEN_ID]: { audienceIds: ['chicago'], popupCounts: {}, agreements: {} },
    [CORA_ID]: { audienceIds: ['homeowner', 'brooklyn'], popupCounts: {}, agreements: {} },
    [DEV_ID]: { audienceIds: ['rent-out-of-network', 'brooklyn'], popupCounts: {}, agreements: {} },
  }),
);

export function memberRecord(world: Parameters<typeof records>[0], memberId: string): MemberRecord {
  const all = records(world);
  all[memberId] ??= { audienceIds: [], popupCounts: {}, agreements: {} };
  return all[memberId];
}
