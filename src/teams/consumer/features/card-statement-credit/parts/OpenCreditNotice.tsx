/*
 * Looks up the card's statement credit submission and hands it to the shared notice, with wording
 * and advice that fit a credit.
 */
import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { useStatementCreditLookUp } from '../use-statement-credit';

export function OpenCreditNotice({ cardId }: { cardId: string }) {
  const submission = useStatementCreditLookUp(cardId);
  return (
    <OpenAttemptNotice
      submission={submission}
      noun="statement credit"
      advice="Check your card activity before you redeem again."
    />
  );
}
