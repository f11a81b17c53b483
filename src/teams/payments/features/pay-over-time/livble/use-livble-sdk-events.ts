import { useAppDispatch } from '@core/features/store/hooks';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import type { LivbleEventData } from '@platform/livble';
import { useState } from 'react';
import { payOverTimeApi } from '../requests';
import { createLivbleSession, type LivbleSessionHost } from './session';
import { sendSettlement } from './settlements';

type Callbacks = Omit<LivbleSessionHost, 'sendBatch' | 'sendSettlement'>;

/** Connects one visit to Livble to the service. The session and its callbacks are those of the first render. */
export function useLivbleSdkEvents(sessionId: string, callbacks: Callbacks) {
  const dispatch = useAppDispatch();
  const [hasEnded, setHasEnded] = useState(false);
  const [session] = useState(() =>
    createLivbleSession(sessionId, {
      ...callbacks,
      sendBatch: (batch) => void dispatch(payOverTimeApi.endpoints.postLivbleSessionEvents.initiate(batch)),
      sendSettlement,
    }),
  );

  async function handleEvent(type: string, data?: LivbleEventData) {
    await session(type, data);
    if (type !== 'EXPERIENCE_CLOSED' && type !== 'ERROR') return;
    dispatch(payOverTimeApi.util.invalidateTags([ZelkApiSliceTags.LIVBLE_ACCOUNT]));
    setHasEnded(true);
  }

  return { handleEvent, hasEnded };
}
