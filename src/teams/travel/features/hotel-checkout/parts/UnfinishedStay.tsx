import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { useStayLookUp } from '../use-stay-look-up';

/** A booking whose outcome isn't known yet. A reload in the middle of it leads back to the hotel's page. */
export const UnfinishedStay = () => (
  <OpenAttemptNotice
    submission={useStayLookUp()}
    noun="booking"
    advice="Check your trips before you book this stay again."
  />
);
