import { piece } from '../../kit/world.ts';
import { ADA_ID, BEN_ID, CORA_ID, DEV_ID } from '../start/members.ts';

/** What the service knows of a member beside their account. */
export interface MemberRecord {
  audienceIds: string[];
  /** In dollars. */
  credits: { value: number; expirationDate: string; type: string; category: string }[];
  popupCounts: Record<string, number>;
  /** Agreement type → when the member agreed. */
  agreements: Record<string, string>;
}

const credit = (value: number, expirationDate: string) => ({
  value,
  expirationDate,
  type: 'DINING_UNIVERSAL',
  category: 'DINING',
});

const records = piece(
  'member',
  (): Record<string, MemberRecord> => ({
    [ADA_ID]: {
      audienceIds: ['rent-in-network', 'brooklyn'],
      credits: [credit(15, '2027-03-31T04:00:00.000Z'), credit(5, '2027-01-31T05:00:00.000Z')],
      popupCounts: { methodPopup: 1 },
      agreements: { CREDIT_EDUCATION: '2025-05-12T14:03:00.000Z' },
    },
    [BEN_ID]: { audienceIds: ['chicago'], credits: [], popupCounts: {}, agreements: {} },
    [CORA_ID]: { audienceIds: ['homeowner', 'brooklyn'], credits: [], popupCounts: {}, agreements: {} },
    [DEV_ID]: { audienceIds: ['rent-out-of-network', 'brooklyn'], credits: [], popupCounts: {}, agreements: {} },
  }),
);

export function memberRecord(world: Parameters<typeof records>[0], memberId: string): MemberRecord {
  const all = records(world);
  all[memberId] ??= { audienceIds: [], credits: [], popupCounts: {}, agreements: {} };
  return all[memberId];
}
