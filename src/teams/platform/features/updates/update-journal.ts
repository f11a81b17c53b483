import { appKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';

export type LogLevel = 'info' | 'warn' | 'error';

export interface LogEntry {
  timestamp: number;
  level: LogLevel;
  message: string;
  data?: unknown;
}

export interface HistoryEntry {
  timestamp: number;
  updateId: string;
  event: 'UPDATE_DOWNLOAD' | 'UPDATE_CHECK';
  success: boolean;
  metadata?: { isAvailable: true } | { error: string };
}

const MOST_LOG_ENTRIES = 100;
const MOST_HISTORY_ENTRIES = 10;

const print = {
  info() {},
  warn: (...line: unknown[]) => console.warn(...line),
  error: (...line: unknown[]) => console.error(...line),
};

function append(key: string, entry: object, most: number) {
  try {
    const entries = zelkStorage.getObject<object[]>(key) ?? [];
    zelkStorage.setObject(key, [...entries, entry].slice(-most));
  } catch {
    // What watches the updates must not stop them.
  }
}

/** An error reads as nothing in JSON. */
const readable = (data: unknown) => (data instanceof Error ? { message: data.message } : data);

/** What the update manager did, for those who test it. */
export const updateJournal = {
  log(level: LogLevel, message: string, data?: unknown) {
    print[level](`[OTA] [${level.toUpperCase()}] ${message}`, ...(data === undefined ? [] : [data]));
    const entry: LogEntry = { timestamp: Date.now(), level, message, data: readable(data) };
    append(appKeys.UPDATE_LOG, entry, MOST_LOG_ENTRIES);
  },
  addToHistory(entry: Omit<HistoryEntry, 'timestamp'>) {
    append(appKeys.UPDATE_HISTORY, { timestamp: Date.now(), ...entry }, MOST_HISTORY_ENTRIES);
  },
};
