import { selectUserId } from '@core/features/user/selectors';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import {
  createSafeUpdatePayload,
  describeFailure,
  getLiveDocuments,
  logFirestoreOperation,
  type SplitItemEntry,
  safeParseFirebaseItem,
} from './documents';

interface Input {
  isOpen: boolean;
  orderId?: string;
  checkId?: string;
}

interface Listened {
  path?: string;
  items: SplitItemEntry[];
  connectionStatus: 'disconnected' | 'connected' | 'error';
}

const NOTHING: Listened = { items: [], connectionStatus: 'disconnected' };

/** The items of a check with everybody's marks. A mark reaches every payer, this one included, through the listener. */
export function useFirebaseConnection2({ isOpen, orderId, checkId }: Input) {
  const currentUserId = useSelector(selectUserId) ?? '';
  const [listened, setListened] = useState(NOTHING);
  const [tries, setTries] = useState(1);
  const path = isOpen && orderId && checkId ? `orders/${orderId}/checks/${checkId}/split-by-item` : undefined;
  const { items, connectionStatus } = path && listened.path === path ? listened : NOTHING;

  useEffect(() => {
    if (!path || !currentUserId) return undefined;
    return getLiveDocuments(currentUserId).listen(path, {
      onDocuments: (documents) =>
        setListened({
          path,
          items: documents.map((document) => safeParseFirebaseItem(document as SplitItemEntry) as SplitItemEntry),
          connectionStatus: 'connected',
        }),
      onError(failure) {
        logFirestoreOperation('split-by-item listener failed', describeFailure(failure), 'error');
        setListened((last) => ({ ...(last.path === path ? last : NOTHING), path, connectionStatus: 'error' }));
      },
    });
  }, [path, currentUserId, tries]);
  const retry = () => setTries(tries + 1);
  useRetryFailed(connectionStatus === 'error', retry);

  async function mark(operation: 'selectItem' | 'deselectItem', entryId: string) {
    if (!currentUserId) return;
    const verb = operation === 'selectItem' ? 'select' : 'deselect';
    if (typeof orderId !== 'string' || typeof checkId !== 'string') {
      console.error(`Cannot ${verb} item: orderId or checkId is not a string`, { orderId, checkId });
      const kinds = { orderId: typeof orderId, checkId: typeof checkId };
      logFirestoreOperation(`${operation} validation failed`, { reason: 'invalid types', ...kinds }, 'error');
      return;
    }
    if (!path || !items.some(({ id }) => id === entryId)) return;
    logFirestoreOperation(operation, { itemId: entryId, orderId, checkId });
    try {
      const fields = createSafeUpdatePayload(operation === 'selectItem' ? currentUserId : null);
      await getLiveDocuments(currentUserId).update(`${path}/${entryId}`, fields);
      logFirestoreOperation(`${operation} completed`, { itemId: entryId, success: true });
    } catch (failure) {
      console.error(`Error ${verb}ing item:`, describeFailure(failure));
      logFirestoreOperation(`${operation} failed`, { ...describeFailure(failure), itemId: entryId }, 'error');
    }
  }

  return {
    connectionStatus,
    currentUserId,
    items,
    selectItem: (entryId: string) => mark('selectItem', entryId),
    deselectItem: (entryId: string) => mark('deselectItem', entryId),
    /** Reads the items anew. */
    retry,
  };
}
