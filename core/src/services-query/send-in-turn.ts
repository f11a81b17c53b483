import { createQueue } from '@core/services/utilities/create-queue';
import type { Send } from './send-change';
import type { ApiRequestArgs } from './types';

/**
 * For the `queryFn` of changes that undo each other, such as saving and unsaving. Each is sent when the one before was
 * answered: the service then holds what was chosen last, however slow the line is. All of them end with the last answer,
 * because each end reloads the lists, which would show a former choice while a later one is on its way.
 */
export function createSendInTurn() {
  const enqueue = createQueue();
  let latest: Promise<unknown> | undefined;

  async function waitForLatest() {
    let seen: Promise<unknown> | undefined;
    while (seen !== latest) {
      seen = latest;
      await seen?.catch(() => {});
    }
  }

  return (send: Send, change: ApiRequestArgs, { signal }: { signal: AbortSignal }) => {
    const answer = enqueue(async () => {
      // Given up at logout. Sent now, it would count for the next member.
      if (signal.aborted) return { data: null };
      const { data, error } = await send(change);
      return error ? { error } : { data: data ?? null };
    });
    latest = answer;
    return answer.finally(waitForLatest);
  };
}
