const MAX_DEPTH = 2;
const MAX_ITEMS = 10;
const MAX_KEYS = 20;

let isEnabled = false;

export const isConciergeLoggingEnabled = () => isEnabled;

export function setConciergeLoggingEnabled(enabled: boolean): void {
  isEnabled = enabled;
}

function toSafeValue(value: unknown, depth: number, seen: Set<unknown>): unknown {
  if (depth > MAX_DEPTH) return '[Max Depth Reached]';
  if (value == null || ['string', 'number', 'boolean'].includes(typeof value)) return value;
  if (typeof value === 'function') return '[Function]';
  if (typeof value !== 'object') return String(value);
  if (value instanceof Date) return value.toISOString();
  if (value instanceof Error) return { name: value.name, message: value.message };
  if (seen.has(value)) return Array.isArray(value) ? '[Circular]' : { '[Circular]': true };
  seen.add(value);
  if (Array.isArray(value)) return value.slice(0, MAX_ITEMS).map((item) => toSafeValue(item, depth + 1, seen));

  const read = (key: string) => {
    try {
      return toSafeValue((value as Record<string, unknown>)[key], depth + 1, seen);
    } catch (error) {
      console.warn(`Failed to stringify property "${key}"`, error);
      return '[Error]';
    }
  };
  const keys = Object.keys(value).slice(0, MAX_KEYS);
  return Object.fromEntries(keys.map((key) => [key, read(key)]));
}

function stringify(data: unknown): string {
  try {
    return JSON.stringify(data, null, 2);
  } catch {
    try {
      return JSON.stringify(toSafeValue(data, 0, new Set()), null, 2);
    } catch {
      return '[Unable to stringify]';
    }
  }
}

export const safeLogger = {
  /** Marks a step to break on while debugging. It never writes, because the channel would flood the console. */
  log(_message: string, _data?: unknown): void {},
  error(message: string, data?: unknown): void {
    if (isEnabled) console.error(data === undefined ? message : `${message}\n${stringify(data)}`);
  },
};
