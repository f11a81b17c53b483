import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { recheckShownHome } from '@core/features/residence/recheck-home';
import { forgetFinished } from '@core/services/submission/finished-screens';
import { acknowledgeAttempts, closeAttempts } from '@core/services/submission/open-attempts';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import type { Attempt } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { useEffect } from 'react';
import { useResidency } from './service-page';

type ServiceRecord = 'Away notice' | 'Guest registration' | 'Maintenance request';

const nameOf = (what: ServiceRecord, residentUuid: string) => `${what}:${residentUuid}`;

/** Call once a record was removed: the same one again is a new one, and must not get the old one's response. */
export const forgetCreated = (what: ServiceRecord, residentUuid: string) => closeAttempts(nameOf(what, residentUuid));

/**
 * For a form that creates a record at the property. A resident who presses again after a lost response doesn't create a
 * second one.
 */
export function useServiceSubmission<Data, Answer>(
  what: ServiceRecord,
  send: (data: Data, headers: Attempt['headers']) => Promise<Answer>,
) {
  const name = nameOf(what, useResidency().residentUuid);
  const showReceipt = useReceipt();
  // Whoever opens the form again has another record to create.
  useEffect(() => {
    forgetFinished(name);
    acknowledgeAttempts(name);
  }, [name]);
  return useSubmission({
    name,
    // A property refuses whoever has chosen another home meanwhile, without saying why.
    recheck: recheckShownHome,
    send: (data: Data, { headers }) => send(data, headers),
    readAnswer: acceptAnyAnswer,
    describe: () => what,
    // The form's sheet says so itself, to whoever is still there.
    onAccepted: () => showReceipt(`${what} sent`),
  });
}
