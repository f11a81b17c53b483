import { getErrorMessage } from '@core/services/errors/error-checks';
import { useRef, useState } from 'react';
import { isRefusal } from './refusal';

const FAILED = 'We couldn’t verify this. Please try again.';

/** The code or password that a member types as a proof. `prove` rejects when it doesn't hold. */
export function useProofAnswer(prove: (text: string) => Promise<void>, fallback = FAILED) {
  const [answer, setAnswer] = useState('');
  const [error, setError] = useState<string>();
  const [isSubmitting, setIsSubmitting] = useState(false);
  /** A new one begins with each code that is sent and each change: a refusal of the former answer says nothing of this one. */
  const round = useRef(0);

  function change(text: string) {
    round.current += 1;
    setAnswer(text);
    setError(undefined);
    setIsSubmitting(false);
  }

  async function submit(text: string) {
    if (isSubmitting) return;
    const begun = round.current;
    setIsSubmitting(true);
    setError(undefined);
    try {
      await prove(text);
    } catch (failure) {
      if (begun !== round.current) return;
      if (isRefusal(failure)) setAnswer('');
      setError(getErrorMessage(failure, fallback));
    } finally {
      if (begun === round.current) setIsSubmitting(false);
    }
  }

  return {
    answer,
    setAnswer: change,
    clear: () => change(''),
    step: { isSubmitting, error, onSubmit: (text: string) => void submit(text) },
  };
}
