import { forgetFinished } from '@core/services/submission/finished-screens';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import type { Attempt } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { useEffect } from 'react';
import { useResidency } from './service-page';

/**
 * For a form that creates a record at the property. A resident who presses again after a lost response doesn't create a
 * second one. `what` names the record: "Guest registration".
 */
export function useServiceSubmission<Data, Answer>(
  what: string,
  send: (data: Data, headers: Attempt['headers']) => Promise<Answer>,
) {
  const name = `${what}:${useResidency().residentUuid}`;
  // Whoever opens the form again has another record to create.
  useEffect(() => forgetFinished(name), [name]);
  return useSubmission({
    name,
    send: (data: Data, { headers }) => send(data, headers),
    readAnswer: acceptAnyAnswer,
    describe: () => what,
  });
}
