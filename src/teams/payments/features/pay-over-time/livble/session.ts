import type { Settlement } from '@core/services/submission/open-settlements';
import type { LivbleEventData } from '@platform/livble';
import { recordLivble, reportFailure } from '../events';
import type { LivbleEventBatch } from '../requests';

export interface LivbleSessionHost {
  sendBatch(batch: LivbleEventBatch): void;
  sendSettlement(settlement: Settlement): Promise<void>;
  onExperienceOpened?(): void;
  onPaymentSuccess(): void;
  onExperienceClosed(): void;
  onError(error: unknown, source: 'kit' | 'settlement'): void;
}

const ONLY_RECORDED = new Set(['EXPERIENCE_OPENED', 'USER_APPROVED', 'USER_DECLINED', 'REPAY']);

/** Returns the listener for one visit to Livble: it batches the events and reports a split rent to the service. */
export function createLivbleSession(sessionId: string, host: LivbleSessionHost) {
  let recorded: { type: string; data?: LivbleEventData }[] = [];
  let splitRent: Promise<boolean> | undefined;
  const record = (action: string, details?: object) => recordLivble(action, { sessionId, ...details });

  function flushEvents(finalEventType: string) {
    const events = recorded;
    recorded = [];
    const skippedApi = events.length === 1 && events[0]?.type === 'EXPERIENCE_CLOSED';
    record('session_events_flushed', { finalEventType, eventCount: events.length, skippedApi });
    if (skippedApi) return;
    host.sendBatch({
      livbleSessionId: sessionId,
      livbleSdkEventType: finalEventType,
      livbleSdkEventHistoryJsonString: JSON.stringify(events),
    });
  }

  async function handleSplitRent(settlementId = ''): Promise<boolean> {
    record('split_rent_payment_started', { settlementId });
    try {
      await host.sendSettlement({ livbleSessionId: sessionId, settlementId });
      record('split_rent_payment_success', { settlementId });
      return true;
    } catch (error) {
      record('split_rent_payment_error', { error: String(error) });
      reportFailure(error, 'postLivbleSplitRent');
      host.onError(error, 'settlement');
      return false;
    }
  }

  return async function handleEvent(type: string, data?: LivbleEventData) {
    record('sdk_event_received', { eventType: type });
    if (ONLY_RECORDED.has(type)) {
      record(type.toLowerCase());
      recorded.push({ type, data });
      if (type === 'EXPERIENCE_OPENED') host.onExperienceOpened?.();
    } else if (type === 'SPLIT_RENT') {
      recorded.push({ type, data });
      flushEvents(type);
      splitRent = handleSplitRent(data?.settlement_id);
    } else if (type === 'EXPERIENCE_CLOSED') {
      const paymentCompleted = (await splitRent) ?? false;
      splitRent = undefined;
      record('experience_closed', { paymentCompleted });
      recorded.push({ type, data });
      flushEvents(type);
      if (paymentCompleted) host.onPaymentSuccess();
      else host.onExperienceClosed();
    } else if (type === 'ERROR') {
      record('sdk_error');
      recorded.push({ type, data });
      flushEvents(type);
      // Once the rent is split, a failure of the kit must not read as a failed payment.
      if (await splitRent) host.onPaymentSuccess();
      else host.onError(data, 'kit');
    } else record('unhandled_sdk_event', { eventType: type });
  };
}
