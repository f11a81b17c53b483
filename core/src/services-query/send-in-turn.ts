import { createQueue } from '@core/services/utilities/create-queue';
import type { Send } from './send-change';
import type { ApiRequestArgs } from './types';

/**
 * For the `queryFn` of changes that undo each other, such as saving and unsaving. Each is sent when the one before was
 * answered: the service then holds what was chosen last, however slow the line is.
 */
export function createSendInTurn() {
  const enqueue = createQueue();
  return (send: Send, change: ApiRequestArgs, { signal }: { signal: AbortSignal }) =>
    enqueue(async () => {
      // Given up at logout. Sent now, it would count for the next member.
      if (signal.aborted) return { data: null };
      const { data, error } = await send(change);
      return error ? { error } : { data: data ?? null };
    });
}
