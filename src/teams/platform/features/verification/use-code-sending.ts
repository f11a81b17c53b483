import { useGuardedFlag } from '@core/services/utilities/use-guarded-flag';
import { useState } from 'react';
import { handleSendCodeError } from './send-code-error';

/**
 * Sends codes, one at a time. Why one couldn't be sent stays as `error` until the next is asked for: the code would come
 * elsewhere, so nothing else on the screen tells a member to stop waiting for it.
 */
export function useCodeSending() {
  const sending = useGuardedFlag();
  const [error, setError] = useState<string>();

  /** `refused` is said of a refusal that brings no message of its own. */
  async function send(work: () => Promise<unknown>, refused?: string): Promise<void> {
    if (!sending.raise()) return;
    setError(undefined);
    try {
      await work();
    } catch (failure) {
      setError(handleSendCodeError(failure, refused));
    } finally {
      sending.lower();
    }
  }

  return { send, isSending: sending.isShown, error, clearError: () => setError(undefined) };
}
