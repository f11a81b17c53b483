import { REWARD_BALANCE_TAGS } from '@core/features/checkout/requests';
import { pharmacyApi, showPurchase, useCreateHsaFsaClaimTransactionV2Mutation } from '@core/features/pharmacy/requests';
import { getDeviceTimezone } from '@core/features/pharmacy/rules';
import type { HsaFsaClaimRequest, PharmacyTransaction } from '@core/features/pharmacy/types';
import { useAppDispatch } from '@core/features/store/hooks';
import type { Cents } from '@core/services/format/money';
import { formatCents } from '@core/services/format/money';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import type { LookUpOptions } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { getCurrentIsoTime } from '@core/services/time/current-time';
import { getReimbursementTotals } from './rules';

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

/** The purchase, if this request has claimed it. One that names no request can only have been claimed once. */
function useFindClaim() {
  const readPurchase = useReadPurchase();
  return async (transactionId: string, requestId: string) => {
    const purchase = await readPurchase(transactionId);
    const { claimStatus, claimRequestId = requestId } = purchase;
    return claimStatus && claimRequestId === requestId ? purchase : undefined;
  };
}

/** Finds out what became of a claim whose answer was lost. Each purchase has its own, so they don't wait for one another. */
export function useClaimLookUp(transactionId: string): LookUpOptions<PharmacyTransaction | undefined> {
  const dispatch = useAppDispatch();
  const findClaim = useFindClaim();
  return {
    name: `pharmacy-claim:${transactionId}`,
    readAnswer: acceptAnyAnswer,
    lookUp: ({ idempotencyKey }) => findClaim(transactionId, idempotencyKey),
    onAccepted(claimed) {
      const claim = { claimStatus: 'CLAIM_SUBMITTED', claimSubmittedTime: getCurrentIsoTime() };
      dispatch(showPurchase(claimed ?? { id: transactionId, ...claim }));
      dispatch(pharmacyApi.util.invalidateTags(['PharmacyTransactions', 'OnboardedTpaUser', ...REWARD_BALANCE_TAGS]));
    },
  };
}

/** Claims a purchase once, under one request id until the service has given a definite answer. */
export function useClaimSubmission(transactionId: string) {
  const [createClaim] = useCreateHsaFsaClaimTransactionV2Mutation();
  const readPurchase = useReadPurchase();
  return useSubmission<ClaimOrder, PharmacyTransaction | undefined>({
    ...useClaimLookUp(transactionId),
    async send({ claim }, { idempotencyKey: requestId, pin }) {
      const { timezone } = pin({ timezone: getDeviceTimezone() });
      await createClaim({ ...claim, timezone, requestId }).unwrap();
      return undefined;
    },
    describe: ({ totalCents }) => `Reimbursement of ${formatCents(totalCents)}`,
    resends: 1,
    isOnceOnly: true,
    async recheck({ claim, totalCents }) {
      const purchase = await readPurchase(transactionId);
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
