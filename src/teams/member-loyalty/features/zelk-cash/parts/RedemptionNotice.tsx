import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { useRedemptionLookUp } from '../use-redeem-benefit';

export const RedemptionNotice = () => (
  <OpenAttemptNotice
    submission={useRedemptionLookUp()}
    noun="redemption"
    advice="Check your credit activity before you redeem again."
  />
);
