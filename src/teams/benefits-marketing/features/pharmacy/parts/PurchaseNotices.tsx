import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import type { PharmacyTransaction } from '@core/features/pharmacy/types';
import { useClaimLookUp } from '../../reimbursements/claim-submission';
import { useOrderLookUp } from '../use-order';

function ClaimNotice({ transactionId }: { transactionId: string }) {
  return (
    <OpenAttemptNotice
      submission={useClaimLookUp(transactionId)}
      noun="reimbursement"
      advice="Check your reimbursement history before you submit it again."
    />
  );
}

/**
 * For each screen that lists purchases, to which the member returns from a claim or an order: what became of those whose
 * answer was lost. Give it the claimed purchases too, since a notice that turned out well stays until the member leaves.
 */
export const PurchaseNotices = ({ purchases }: { purchases: readonly PharmacyTransaction[] }) => (
  <>
    <OpenAttemptNotice
      submission={useOrderLookUp()}
      noun="order"
      advice="Check your purchases before you order again."
    />
    {purchases.map(({ id }) => (
      <ClaimNotice key={id} transactionId={id} />
    ))}
  </>
);
