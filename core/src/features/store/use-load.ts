import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { isRefusal } from './reload-queries';

/** What dispatching a thunk resolves to. One that failed has an `error`, and the service's own record as its payload. */
interface Outcome {
  error?: unknown;
  payload?: unknown;
}

/**
 * Loads what a slice holds: when the component mounts and whenever `key` changes, but not while that is false or
 * undefined. What failed is asked for again with the rest of the page, as a cached query is. So is what the returned
 * function reads later, as when the member comes back from changing it.
 *
 *   const reload = useLoad(record.id, () => dispatch(getHistory(record.id)));
 *   useRefetchOnReturn(reload);
 */
export function useLoad(key: unknown, load: () => Promise<Outcome>) {
  const [hasFailed, setHasFailed] = useState(false);
  const turn = useRef(0);
  const isWanted = key !== false && key !== undefined;

  async function ask() {
    turn.current += 1;
    const own = turn.current;
    const { error, payload } = await load();
    if (own === turn.current) setHasFailed(error !== undefined && !isRefusal(payload ?? {}));
  }
  const start = useEffectEvent(() => void ask());
  useEffect(() => {
    if (isWanted) start();
  }, [isWanted, key]);
  useRetryFailed(isWanted && hasFailed, () => void ask());
  return ask;
}
