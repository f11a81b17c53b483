import { getErrorMessage, isAbortError } from '@core/services/errors/error-checks';
import { handleError } from '@core/services/errors/handle-error';
import { useGuardedFlag } from '@core/services/utilities/use-guarded-flag';
import { showErrorBanner } from '@kit/toasts/banners';
import { useState } from 'react';

/**
 * Runs what a press starts, where no mutation, form or submission tells the button that it is busy. A second press is
 * ignored meanwhile, and the button always comes back. A failure that `work` doesn't handle is reported and shown to the
 * member, also after they have left the screen.
 *
 *   const saving = useTask('We couldn’t save your address. Please try again.');
 *   <Button content="Save" isLoading={saving.isRunning} onPress={() => void saving.run(save)} />
 *
 * The message goes after a few seconds. Where the page stays, `<ErrorText isTriedAgain={saving.isRunning}>{saving.error}</ErrorText>`
 * above the button keeps the reason.
 *
 * `run` resolves to nothing: what depends on the outcome belongs in `work`.
 */
export function useTask(
  failureText = 'Something went wrong. Please try again.',
  tell: (reason: string) => void = showErrorBanner,
) {
  const task = useGuardedFlag();
  const [error, setError] = useState<string>();

  async function run(work: () => unknown): Promise<void> {
    if (!task.raise()) return;
    setError(undefined);
    try {
      await work();
    } catch (err) {
      handleError({ err });
      if (isAbortError(err)) return;
      const reason = getErrorMessage(err, failureText);
      setError(reason);
      tell(reason);
    } finally {
      task.lower();
    }
  }

  return {
    run,
    isRunning: task.isShown,
    /** Why the last run failed, until the next one. */
    error,
    clearError: () => setError(undefined),
  };
}
