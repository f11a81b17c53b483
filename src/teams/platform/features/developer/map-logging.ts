let isLogging: boolean | undefined;

/** Nothing switches the map's messages on yet; they would drown the console. */
function isOn(): boolean {
  isLogging ??= false;
  return isLogging;
}

export function mapLog(_message: string) {
  isOn();
}

export function mapWarn(message: string, ...values: unknown[]) {
  if (isOn()) console.warn(`⚠️ Map: ${message}`, ...values);
}

export function mapError(message: string, ...values: unknown[]) {
  if (isOn()) console.error(`❌ Map: ${message}`, ...values);
}

export function resetLoggingCache() {
  isLogging = undefined;
}
