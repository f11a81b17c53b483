import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { useTransferLookUp } from '../use-transfer-submission';

export function OpenTransferNotice({ cardId }: { cardId: string }) {
  const submission = useTransferLookUp(cardId);
  return (
    <OpenAttemptNotice
      submission={submission}
      noun="transfer"
      advice="Check your transfer history before you try again."
    />
  );
}
