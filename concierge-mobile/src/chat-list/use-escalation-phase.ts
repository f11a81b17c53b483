import { useEffect, useState } from 'react';
import type { EscalationState } from '../types';
import { activePhase, buildPhaseTimeline } from './escalation';

const phaseNow = (state: EscalationState) => activePhase(buildPhaseTimeline(state), Date.now());

/** `reachedLive` is true when the phase changed while the member was watching. `resetKey` names the conversation. */
export function useEscalationPhase(state: EscalationState, resetKey: string | null | undefined) {
  const [current, setCurrent] = useState(() => ({ resetKey, phase: phaseNow(state).phase, reachedLive: false }));
  // In an effect, the new conversation would first be drawn with rows that belong to the former one.
  if (current.resetKey !== resetKey) setCurrent({ resetKey, phase: phaseNow(state).phase, reachedLive: false });
  const { status, startedAt, routedAt, route, viaCxai } = state;

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const tick = () => {
      const { phase, msUntilNext } = phaseNow({ status, startedAt, routedAt, route, viaCxai });
      setCurrent((held) => (held.phase === phase ? held : { ...held, phase, reachedLive: true }));
      if (msUntilNext) timer = setTimeout(tick, msUntilNext);
    };
    tick();
    return () => clearTimeout(timer);
  }, [status, startedAt, routedAt, route, viaCxai]);

  return current;
}
