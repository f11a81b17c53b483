import { useEffect, useState } from 'react';

/** Wraps a question so that only the newest one is answered; an answer that was overtaken gives `undefined`. */
export function createLatestAnswer<Question, Answer>(
  ask: (question: Question, signal: AbortSignal) => Promise<Answer>,
) {
  let newest: AbortController | undefined;

  return async (question: Question): Promise<{ answer: Answer } | undefined> => {
    newest?.abort();
    const own = new AbortController();
    newest = own;
    try {
      const answer = await ask(question, own.signal);
      return newest === own ? { answer } : undefined;
    } catch (error) {
      if (newest !== own) return undefined;
      throw error;
    }
  };
}

interface Settled<Answer> {
  key: string;
  answer?: Answer;
  error?: unknown;
}

/**
 * For values worked out from what the member types or slides: prices, conversions, look-ups. `answer` is only ever the
 * one to the question as it stands now. No question, no request.
 *
 *   const { answer, isAsking } = useLatestAnswer(points && { points }, convertToCash);
 */
export function useLatestAnswer<Question, Answer>(
  question: Question | undefined | null | false | 0 | '',
  ask: (question: Question, signal: AbortSignal) => Promise<Answer>,
  { pause = 250 }: { pause?: number } = {},
) {
  const [settled, setSettled] = useState<Settled<Answer>>();
  const key = question ? JSON.stringify(question) : '';

  useEffect(() => {
    if (!key) return;
    const asking = new AbortController();
    const settle = (outcome: Omit<Settled<Answer>, 'key'>) => {
      if (!asking.signal.aborted) setSettled({ key, ...outcome });
    };
    const timer = setTimeout(() => {
      ask(JSON.parse(key) as Question, asking.signal).then(
        (answer) => settle({ answer }),
        (error: unknown) => settle({ error }),
      );
    }, pause);
    return () => {
      clearTimeout(timer);
      asking.abort();
    };
  }, [key, pause]);

  const isSettled = key !== '' && settled?.key === key;
  return {
    answer: isSettled ? settled.answer : undefined,
    error: isSettled ? settled.error : undefined,
    isAsking: key !== '' && !isSettled,
  };
}
