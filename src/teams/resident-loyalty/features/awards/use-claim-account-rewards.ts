/*
 * Drives the points claim of one account, from the split through an optional account choice to the
 * deposit. The residents of the lease are fetched to build a split form, and the people who
 * receive something under it become the recipients. Confirming the split deposits at once unless a
 * recipient has several accounts, in which case a second step collects those choices first. Split,
 * steps and choices live in the shared claim flow, while the split of the other type is kept
 * locally.
 */
import { useReceipt, useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import type { EscrowAccount } from '@core/features/awards/types';
import { useGetResidentConnectionsQuery } from '@core/features/leases/requests';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useEffect, useEffectEvent, useState } from 'react';
import { usePointDeposit } from '../point-deposit/hooks';
import { buildSplitForm, getReceiving, hasSeveralAccounts, leaseIdOf, sourceKeyOf } from '../point-deposit/rules';
import type { PointSplitRecipient, SplitType } from '../point-deposit/types';
import { ClaimRewardsSteps, useClaimEscrowRewards } from './claim-flow';

const { ROOMMATE_SPLIT, MULTIPLE_ACCOUNTS } = ClaimRewardsSteps;

/** Divides a lease's points, asks which account a resident with several should get them in, and deposits them. */
export function useClaimAccountRewards(account: EscrowAccount, onClose: () => void) {
  const { navigateTo } = useZelkNavigation();
  const showReceipt = useReceipt();
  const showRefusal = useRefusalNotice();
  const flow = useClaimEscrowRewards();
  const { submitDeposit, isSubmitting, refusal } = usePointDeposit();
  const residents = useGetResidentConnectionsQuery(
    { leaseId: leaseIdOf(account) },
    { refetchOnMountOrArgChange: true },
  );
  const lease = residents.currentData;

  // Sets the flow to the single split step once, on mount. The account step is added later, when
  // the confirmed split turns out to need it.
  const start = useEffectEvent(() => flow.setSteps([ROOMMATE_SPLIT]));
  useEffect(() => start(), []);

  const splitOf = (type: SplitType) => (lease ? { type, form: buildSplitForm(type, account, lease) } : null);
  // The stored split counts only while its key matches this account and lease. Otherwise the
  // amounts of another account, or of a lease whose data has changed the key, could be deposited
  // here.
  const isCurrent = lease && flow.roommateSplit?.form.sourceKey === sourceKeyOf(account, lease);
  // Until the member changes something the equal split is derived on each render and not stored,
  // so it follows the lease data.
  const split = isCurrent ? flow.roommateSplit : splitOf('equal-split');
  /** Of the other type, with the amounts that the member typed before they looked at this one. */
  const [formerSplit, setFormerSplit] = useState<typeof split>(null);
  const receiving = split ? getReceiving(split.form) : [];
  const needsAccounts = receiving.some(hasSeveralAccounts);
  // A picked account overrides the recipient's member id; recipients without a pick pass through
  // unchanged.
  const recipients = flow.accountRewardRecipients.map((recipient) => {
    const picked = flow.multipleAccounts.find(({ residentId }) => residentId === recipient.id);
    return picked ? { ...recipient, zelkMemberId: picked.zelkMemberId } : recipient;
  });

  // A busy or refused result leaves the sheet open, and a refusal also shows its message. Other
  // results close it, but only an accepted one has a receipt to show.
  async function deposit(to: PointSplitRecipient[]) {
    const result = await submitDeposit(account.id, to);
    if (result.kind === 'busy') return;
    if (result.kind === 'refused') {
      return void showRefusal('We couldn’t deposit your points', getErrorMessage(result.error));
    }
    onClose();
    if (result.kind !== 'accepted') return;
    const { answer: receipt } = result;
    showReceipt('Points deposited', () => navigateTo('PointDepositSuccess', { receipt }));
  }

  return {
    account,
    query: {
      currentData: split ?? undefined,
      isError: residents.isError,
      error: residents.error,
      refetch: residents.refetch,
    },
    receiving,
    needsAccounts,
    recipients,
    isSubmitting,
    error: refusal,
    // Swaps the two splits: the one on screen is set aside and the one set aside earlier comes
    // back with its typed amounts. On the first switch, or when the keys differ, a new form is
    // built.
    setSplitType(type: SplitType) {
      if (!split || type === split.type) return;
      setFormerSplit(split);
      flow.setRoommateSplit(formerSplit?.form.sourceKey === split.form.sourceKey ? formerSplit : splitOf(type));
    },
    // Deposits receiving directly, because recipients still reflects the flow state of this
    // render. When accounts are needed, the second step is added before the index moves to 1.
    confirmSplit() {
      flow.setAccountRewardRecipients(receiving);
      if (!needsAccounts) return void deposit(receiving);
      flow.setSteps([ROOMMATE_SPLIT, MULTIPLE_ACCOUNTS]);
      flow.setCurrentStep(1);
    },
    // Drops the resident's earlier pick before adding the new one, so there is at most one per
    // resident.
    chooseAccount: (residentId: string, zelkMemberId: string) =>
      flow.setMultipleAccounts([
        ...flow.multipleAccounts.filter((picked) => picked.residentId !== residentId),
        { residentId, zelkMemberId },
      ]),
    confirmAccounts: () => void deposit(recipients),
  };
}
