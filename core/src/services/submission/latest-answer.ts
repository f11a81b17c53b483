import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { useEffect, useState } from 'react';

/** Wraps a request so that only the latest call gets its answer; a superseded call is aborted and gives `undefined`. */
export function createLatestAnswer<Question, Answer>(
  ask: (question: Question, signal: AbortSignal) => Promise<Answer>,
) {
  let latest: AbortController | undefined;

  return async (question: Question): Promise<{ answer: Answer } | undefined> => {
    latest?.abort();
    const controller = new AbortController();
    latest = controller;
    try {
      const answer = await ask(question, controller.signal);
      return latest === controller ? { answer } : undefined;
    } catch (error) {
      if (latest !== controller) return undefined;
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
 * A debounced request for values derived from typing or sliding: prices, conversions, look-ups. `answer` always belongs
 * to the current `question`. A falsy `question` sends nothing. A question that failed is asked again with the rest of the
 * page, as a cached query is.
 *
 *   const { answer, isAsking } = useLatestAnswer(points && { points }, convertToCash);
 */
export function useLatestAnswer<Question, Answer>(
  question: Question | undefined | null | false | 0 | '',
  ask: (question: Question, signal: AbortSignal) => Promise<Answer>,
  { pause = 250 }: { pause?: number } = {},
) {
  const [settled, setSettled] = useState<Settled<Answer>>();
  const [attempt, setAttempt] = useState(0);
  const key = question ? JSON.stringify(question) : '';

  useEffect(() => {
    if (!key) return;
    const controller = new AbortController();
    const settle = (outcome: Pick<Settled<Answer>, 'answer' | 'error'>) => {
      if (!controller.signal.aborted) setSettled({ key, ...outcome });
    };
    const timer = setTimeout(() => {
      ask(JSON.parse(key) as Question, controller.signal).then(
        (answer) => settle({ answer }),
        (error: unknown) => settle({ error }),
      );
    }, pause);
    return () => {
      clearTimeout(timer);
      controller.abort();
      // The same question may come up again, and have another answer by then.
      setSettled(undefined);
    };
  }, [key, pause, attempt]);

  const isSettled = key !== '' && settled?.key === key;
  const error = isSettled ? settled.error : undefined;
  const retry = () => setAttempt(attempt + 1);
  useRetryFailed(error !== undefined, retry);
  return { answer: isSettled ? settled.answer : undefined, error, isAsking: key !== '' && !isSettled, retry };
}
