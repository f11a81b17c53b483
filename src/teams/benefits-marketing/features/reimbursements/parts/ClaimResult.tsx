import { formatCents } from '@core/services/format/money';
import { ResultPage } from '@kit/screen/ResultPage';
import { Secondary } from '@kit/screen/text';
import { useGoToHsaFsaWallet } from '../../health-accounts/use-go-to-wallet';
import { getDepositRowCopy } from '../rules';
import { CLAIM_RESULTS } from '../texts';
import type { SuccessDetails } from '../use-submit-claim';

/** Tells the member where the money goes. */
export function ClaimResult({ details }: { details: SuccessDetails }) {
  const { totalCents, reimbursementMethod, bankAccountLast4, autoReimbursementEnabled } = details;
  const isInstant = reimbursementMethod === 'instant';
  return (
    <ResultPage
      testID="claim-result"
      status="success"
      title={CLAIM_RESULTS[reimbursementMethod]}
      amount={formatCents(totalCents)}
      text={getDepositRowCopy(isInstant, bankAccountLast4)}
      onDone={useGoToHsaFsaWallet()}
    >
      {autoReimbursementEnabled && (
        <Secondary.Sm style={{ textAlign: 'center' }}>
          Auto reimbursement is on, so we’ll take care of your next eligible purchases.
        </Secondary.Sm>
      )}
    </ResultPage>
  );
}
