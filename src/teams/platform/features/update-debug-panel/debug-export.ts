import type { OtaUpdateManager } from '../updates/ota-update-manager';
import type { HistoryEntry, LogEntry } from '../updates/update-journal';

export interface PanelData {
  currentUpdateId?: string;
  availableUpdateId?: string;
  logs: LogEntry[];
  history: HistoryEntry[];
}

/** All that is known of updates on this phone, as text; what has no value is left out. */
export function describeUpdates(data: PanelData, manager: OtaUpdateManager): string {
  const { currentUpdateId, availableUpdateId, logs, history } = data;
  const debugInfo = manager.getDebugInfo();
  const timestamp = new Date().toISOString();
  return JSON.stringify({ timestamp, currentUpdateId, availableUpdateId, debugInfo, logs, history }, null, 2);
}

/** The first characters are enough to tell two updates apart. */
export const shortId = (updateId: string | undefined) => `${(updateId ?? 'unknown').slice(0, 8)}...`;
