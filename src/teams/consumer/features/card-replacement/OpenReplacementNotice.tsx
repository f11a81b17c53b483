import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { useReplacementLookUp } from './use-replace-card';

/** Whoever reported a stolen card must hear that its replacement was never ordered. */
export function OpenReplacementNotice({ cardId }: { cardId: string }) {
  const submission = useReplacementLookUp(cardId);
  return (
    <OpenAttemptNotice
      submission={submission}
      noun="card replacement"
      advice="Check your wallet for a new card before you order another."
    />
  );
}
