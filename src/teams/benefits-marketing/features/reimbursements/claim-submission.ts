import { pharmacyApi, useCreateHsaFsaClaimTransactionV2Mutation } from '@core/features/pharmacy/requests';
import { getDeviceTimezone } from '@core/features/pharmacy/rules';
import type { HsaFsaClaimRequest, PharmacyTransaction } from '@core/features/pharmacy/types';
import { useAppDispatch } from '@core/features/store/hooks';
import type { Cents } from '@core/services/format/money';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import type { LookUpOptions } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { formatCents, getReimbursementTotals } from './rules';

/** What the member agreed to. */
interface ClaimOrder {
  claim: HsaFsaClaimRequest;
  totalCents: Cents;
}

const ALREADY_CLAIMED = 'This purchase has already been submitted for reimbursement.';
const CHANGED = 'The amount of this reimbursement has changed. Please review it again.';

function useReadPurchase() {
  const dispatch = useAppDispatch();
  return (transactionId: string) =>
    dispatch(
      pharmacyApi.endpoints.getPharmacyTransactionById.initiate(
        { transactionId },
        { forceRefetch: true, subscribe: false },
      ),
    ).unwrap();
}

/** Finds out what became of a claim whose answer was lost: its purchase says which request has claimed it. */
export function useClaimLookUp(): LookUpOptions<PharmacyTransaction | undefined> {
  const dispatch = useAppDispatch();
  const readPurchase = useReadPurchase();
  return {
    name: 'pharmacy-claim',
    readAnswer: acceptAnyAnswer,
    async lookUp({ idempotencyKey, pinned }) {
      const { transactionId } = pinned as { transactionId: string };
      const purchase = await readPurchase(transactionId);
      return purchase.claimRequestId === idempotencyKey ? purchase : undefined;
    },
    onAccepted: () => dispatch(pharmacyApi.util.invalidateTags(['PharmacyTransactions'])),
  };
}

/** Claims a purchase once, under one request id until the service has given a definite answer. */
export function useClaimSubmission() {
  const [createClaim] = useCreateHsaFsaClaimTransactionV2Mutation();
  const readPurchase = useReadPurchase();
  return useSubmission<ClaimOrder, PharmacyTransaction | undefined>({
    ...useClaimLookUp(),
    async send({ claim }, { idempotencyKey: requestId, pin }) {
      const { timezone } = pin({ transactionId: claim.pharmacyTransactionId, timezone: getDeviceTimezone() });
      await createClaim({ ...claim, timezone, requestId }).unwrap();
      return undefined;
    },
    describe: ({ totalCents }) => `Reimbursement of ${formatCents(totalCents)}`,
    async recheck({ claim, totalCents }) {
      const purchase = await readPurchase(claim.pharmacyTransactionId);
      if (purchase.claimStatus) return ALREADY_CLAIMED;
      const { hsaFsaTransferableAmountCents: amountCents, instantClaimFeeCents = 0 as Cents } = purchase;
      const current = getReimbursementTotals(
        amountCents,
        claim.instant ? 'instant' : 'traditional',
        instantClaimFeeCents,
      );
      return current.totalCents === totalCents ? undefined : CHANGED;
    },
  });
}
