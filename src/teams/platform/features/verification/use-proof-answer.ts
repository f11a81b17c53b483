import { getErrorMessage } from '@core/services/errors/error-checks';
import { useState } from 'react';
import { isRefusal } from './refusal';

const FAILED = 'We couldn’t verify this. Please try again.';

/** The code or password that a member types as a proof. `prove` rejects when it doesn't hold. */
export function useProofAnswer(prove: (text: string) => Promise<void>) {
  const [answer, setAnswer] = useState('');
  const [error, setError] = useState<string>();
  const [isSubmitting, setIsSubmitting] = useState(false);

  function change(text: string) {
    setAnswer(text);
    setError(undefined);
  }

  async function submit(text: string) {
    if (isSubmitting) return;
    setIsSubmitting(true);
    setError(undefined);
    try {
      await prove(text);
    } catch (failure) {
      if (isRefusal(failure)) setAnswer('');
      setError(getErrorMessage(failure, FAILED));
    } finally {
      setIsSubmitting(false);
    }
  }

  return {
    answer,
    setAnswer: change,
    clear: () => change(''),
    step: { isSubmitting, error, onSubmit: (text: string) => void submit(text) },
  };
}
