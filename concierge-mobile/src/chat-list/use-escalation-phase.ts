import { useEffect, useRef, useState } from 'react';
import type { EscalationState } from '../types';
import { activePhase, buildPhaseTimeline } from './escalation';

const phaseNow = (state: EscalationState) => activePhase(buildPhaseTimeline(state), Date.now());

/** `reachedLive` is true when the phase changed while the member was watching. */
export function useEscalationPhase(state: EscalationState, resetKey: string | null | undefined) {
  const [current, setCurrent] = useState(() => ({ phase: phaseNow(state).phase, reachedLive: false }));
  const lastResetKey = useRef(resetKey);
  const { status, startedAt, routedAt, route, viaCxai } = state;

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const tick = (reachedLive: boolean) => {
      const { phase, msUntilNext } = phaseNow({ status, startedAt, routedAt, route, viaCxai });
      setCurrent((held) => (held.phase === phase ? held : { phase, reachedLive }));
      if (msUntilNext) timer = setTimeout(() => tick(true), msUntilNext);
    };
    // The phase that another conversation opens in was not reached on screen.
    tick(lastResetKey.current === resetKey);
    lastResetKey.current = resetKey;
    return () => clearTimeout(timer);
  }, [status, startedAt, routedAt, route, viaCxai, resetKey]);

  return current;
}
