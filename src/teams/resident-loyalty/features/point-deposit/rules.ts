import type { LeaseResidents } from '@core/features/awards/types';
import { formatPoints } from '@core/services/format/amounts';
import { awardUnitTexts } from './texts';
import type { DepositReceipt, EscrowPointAccount, PointSplitForm, PointSplitRecipient, SplitType } from './types';

export const leaseIdOf = ({ id }: EscrowPointAccount) => id.replace('escrow_', '');

export const formatShare = (points: number) => `${formatPoints(points)} ${awardUnitTexts.FIXED_POINT_AMOUNT.short}`;

/** Why the points can't be deposited like this. */
export function describeRemaining(points: number): string | undefined {
  if (points < 0) return `That’s ${formatShare(-points)} more than you can deposit.`;
  return points > 0 ? `${formatShare(points)} remaining` : undefined;
}

export const extractPointAccountsWithoutMerging = (accounts: EscrowPointAccount[]) =>
  accounts.filter(({ availablePoints }) => availablePoints > 0);

/** One bucket for each lease. */
export function extractPointAccounts(accounts: EscrowPointAccount[]): EscrowPointAccount[] {
  const merged = new Map<string, EscrowPointAccount>();
  for (const account of extractPointAccountsWithoutMerging(accounts)) {
    const earlier = merged.get(account.id);
    merged.set(account.id, {
      ...account,
      availablePoints: (earlier?.availablePoints ?? 0) + account.availablePoints,
      transactions: [...(earlier?.transactions ?? []), ...account.transactions],
    });
  }
  return [...merged.values()];
}

export const sourceKeyOf = (bucket: EscrowPointAccount, lease: LeaseResidents) => JSON.stringify([bucket, lease]);

const withRecipients = (
  form: Omit<PointSplitForm, 'recipients' | 'remainingClaimablePoints'>,
  recipients: PointSplitRecipient[],
): PointSplitForm => ({
  ...form,
  recipients,
  remainingClaimablePoints: recipients.reduce((left, { pointAmount }) => left - pointAmount, form.totalClaimablePoints),
});

/** The member comes first. In an equal split, whoever is first also gets the remainder. */
export function buildSplitForm(type: SplitType, bucket: EscrowPointAccount, lease: LeaseResidents): PointSplitForm {
  const isOwn = ({ id }: { id: string }) => bucket.usersResidentIds.includes(id);
  const ordered = [...lease.residents.filter(isOwn), ...lease.residents.filter((resident) => !isOwn(resident))];
  const divided = type === 'manual-split' ? 0 : bucket.availablePoints;
  const recipients = ordered.map(({ id, name }, index) => {
    const connection = lease.maskedResidentConnections.find(({ residentId }) => residentId === id);
    return {
      id,
      name,
      pointAmount: Math.floor(divided / ordered.length) + (index === 0 ? divided % ordered.length : 0),
      availableZelkMemberData: connection,
      zelkMemberId: Object.keys(connection?.maskedEmailByUserIdMap ?? {})[0],
    };
  });
  const form = {
    sourceKey: sourceKeyOf(bucket, lease),
    transactions: bucket.transactions,
    totalClaimablePoints: bucket.availablePoints,
  };
  return withRecipients(form, recipients);
}

export const updateRecipient = (form: PointSplitForm, id: string, change: Partial<PointSplitRecipient>) =>
  withRecipients(
    form,
    form.recipients.map((recipient) => (recipient.id === id ? { ...recipient, ...change } : recipient)),
  );

export const accountsOf = (recipient: PointSplitRecipient) =>
  recipient.availableZelkMemberData?.maskedEmailByUserIdMap ?? {};

export const hasSeveralAccounts = (recipient: PointSplitRecipient) => Object.keys(accountsOf(recipient)).length > 1;

/** An account that the resident has left since gets nothing. */
export const withAccounts = (form: PointSplitForm, chosen: Readonly<Record<string, string>>): PointSplitForm => ({
  ...form,
  recipients: form.recipients.map((recipient) => {
    const zelkMemberId = chosen[recipient.id];
    return zelkMemberId && zelkMemberId in accountsOf(recipient) ? { ...recipient, zelkMemberId } : recipient;
  }),
});

export const nameAccount = (email?: string | null) => email ?? 'Zelk account';

export const HELD = 'Held until they join Zelk';

export const describeAccount = (recipient: PointSplitRecipient) =>
  recipient.zelkMemberId ? nameAccount(accountsOf(recipient)[recipient.zelkMemberId]) : HELD;

export const getReceiving = ({ recipients }: PointSplitForm) => recipients.filter(({ pointAmount }) => pointAmount > 0);

/** What the member should know before the deposit. The points of whoever isn't on Zelk go nowhere yet. */
export const describeDeposit = (receiving: PointSplitRecipient[]) =>
  receiving.every(({ zelkMemberId }) => zelkMemberId)
    ? 'Points go straight to each account. This can’t be undone.'
    : 'This can’t be undone.';

/** What the service answers, or what was sent where that is missing. Only the latter tells whose points are held. */
export function getReceipt(receiving: PointSplitRecipient[], answer?: DepositReceipt): DepositReceipt {
  const sent = receiving.map(({ id, name, pointAmount }) => ({ residentId: id, name, pointAmount }));
  const heldIds = receiving.flatMap(({ id, zelkMemberId }) => (zelkMemberId ? [] : id));
  const shares = (answer?.shares ?? sent).map((share) => ({ ...share, isHeld: heldIds.includes(share.residentId) }));
  return { ...answer, shares };
}

export const parseAmount = (text: string) => Math.max(0, Number.parseInt(text.replaceAll(',', ''), 10) || 0);
