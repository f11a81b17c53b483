import { zelkStorage } from '@platform/key-value/zelk-storage';

const ENABLED_KEY = 'auth.traceEnabled';
const JOURNAL_KEY = 'auth.debugTrace';
const KEPT = 100;

export interface TraceEntry {
  ts: string;
  tag: string;
  data: Record<string, unknown>;
}

let isEnabled: boolean | undefined;
let memory: TraceEntry[] = [];

/** A journal must never be the reason why something fails. */
function attempt<T>(work: () => T, otherwise: T): T {
  try {
    return work();
  } catch {
    return otherwise;
  }
}

function readStored(): TraceEntry[] {
  const stored = attempt(() => zelkStorage.getObject<TraceEntry[]>(JOURNAL_KEY), undefined);
  return Array.isArray(stored) ? stored : [];
}

export function isAuthTraceEnabled(): boolean {
  isEnabled ??= attempt(() => zelkStorage.getBoolean(ENABLED_KEY) ?? false, false);
  return isEnabled;
}

/** Notes one event of the session. Never give it a token or a cookie value: names, lengths and flags are enough. */
export function authTrace(tag: string, data: Record<string, unknown> = {}): void {
  if (!isAuthTraceEnabled()) return;
  const entry = { ts: new Date().toISOString(), tag, data };
  memory = [...memory, entry].slice(-KEPT);
  attempt(() => zelkStorage.setObject(JOURNAL_KEY, [...readStored(), entry].slice(-KEPT)), undefined);
}

export function clearAuthTrace(): void {
  memory = [];
  attempt(() => zelkStorage.remove(JOURNAL_KEY), undefined);
}

export function setAuthTraceEnabled(flag: boolean): void {
  isEnabled = flag;
  attempt(() => zelkStorage.setBoolean(ENABLED_KEY, flag), undefined);
  if (!flag) clearAuthTrace();
}

export const getAuthTrace = () => ({ stored: readStored(), memory: [...memory] });
