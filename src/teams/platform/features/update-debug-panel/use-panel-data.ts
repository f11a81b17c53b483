/*
 * Joins two sources for the panel: update ids pushed by the update service, and the journal read
 * from storage at mount and at each refresh.
 */
import { appKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { updateService } from '@platform/updates';
import { useEffect, useState } from 'react';
import type { HistoryEntry, LogEntry } from '../updates/update-journal';
import type { PanelData } from './debug-export';

const readJournal = () => ({
  logs: zelkStorage.getObject<LogEntry[]>(appKeys.UPDATE_LOG) ?? [],
  history: zelkStorage.getObject<HistoryEntry[]>(appKeys.UPDATE_HISTORY) ?? [],
});

/** What runs, what waits, and what the update manager has noted; the notes are read again by `refresh`. */
export function usePanelData() {
  const [ids, setIds] = useState<Pick<PanelData, 'currentUpdateId' | 'availableUpdateId'>>({});
  // Passed as a function, so storage is read for the first render and not again at each later one.
  const [journal, setJournal] = useState(readJournal);

  useEffect(
    () =>
      updateService.onAnnouncement(({ currentlyRunning, availableUpdate }) => {
        const currentUpdateId = currentlyRunning.updateId;
        const announced = availableUpdate?.updateId;
        // An announced update that already runs isn't waiting: "u1" against "u1" gives undefined,
        // "u2" against "u1" gives "u2".
        setIds({ currentUpdateId, availableUpdateId: announced === currentUpdateId ? undefined : announced });
      }),
    [],
  );

  return { data: { ...ids, ...journal }, refresh: () => setJournal(readJournal()) };
}
