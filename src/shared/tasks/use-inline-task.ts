import { useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { useState } from 'react';
import { useTask } from './use-task';

/**
 * `useTask` for a page or dialog that shows the failure in itself, as `error`. A member who has left it meanwhile gets a
 * banner: silence would read as success.
 */
export function useInlineTask(failureText: string) {
  const [error, setError] = useState<string>();
  const tellWhoeverLeft = useRefusalNotice();
  const { run, isRunning } = useTask(failureText, (reason) => {
    setError(reason);
    tellWhoeverLeft(reason);
  });
  const clearError = () => setError(undefined);

  return {
    run: (work: () => unknown) =>
      run(() => {
        clearError();
        return work();
      }),
    isRunning,
    error,
    clearError,
  };
}
