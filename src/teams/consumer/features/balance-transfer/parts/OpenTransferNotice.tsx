import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { useBalanceTransfer } from '../BalanceTransferProvider';

/** For whatever the flow opens with: a transfer may use up the offer, or the credit that the next one needs. */
export const OpenTransferNotice = () => (
  <OpenAttemptNotice
    submission={useBalanceTransfer().submission.lookUpOptions}
    noun="transfer"
    advice="Check your transfer history before you try again."
  />
);
