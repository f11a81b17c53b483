export const MIN_RECORDING_DURATION_SEC = 0.4;
export const MIN_AMPLITUDE = 0.05;
export const RECORDING_START_TIMEOUT_MS = 1500;
export const RECORDING_START_POLL_MS = 25;
export const FILE_SETTLE_TIMEOUT_MS = 1500;
export const FILE_SETTLE_POLL_MS = 25;
export const MIN_RECORDING_BYTES = 1024;

const QUIET_ROOM_DB = -50;

/** From 0 in a quiet room to 1 at the loudest that the microphone takes. */
export const levelOf = (decibels: number) => Math.min(1, Math.max(0, 1 - decibels / QUIET_ROOM_DB));

export function classifyRecording({ durationSec, maxAmplitude }: { durationSec: number; maxAmplitude: number }) {
  if (durationSec < MIN_RECORDING_DURATION_SEC) return { isSilent: true, reason: 'too-short' } as const;
  if (maxAmplitude < MIN_AMPLITUDE) return { isSilent: true, reason: 'too-quiet' } as const;
  return { isSilent: false, reason: null } as const;
}

interface Polling {
  now?: () => number;
  sleep?: (ms: number) => Promise<unknown>;
  timeoutMs?: number;
  pollMs?: number;
}

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

export async function waitForRecordingToStart(
  recorder: { getStatus(): { isRecording: boolean; currentTime: number } },
  {
    now = Date.now,
    sleep = wait,
    timeoutMs = RECORDING_START_TIMEOUT_MS,
    pollMs = RECORDING_START_POLL_MS,
  }: Polling = {},
) {
  const start = now();
  while (now() - start < timeoutMs) {
    const { isRecording, currentTime } = recorder.getStatus();
    if (isRecording && currentTime > 0) return { warmupMs: now() - start, timedOut: false };
    await sleep(pollMs);
  }
  return { warmupMs: now() - start, timedOut: true };
}

function parseSize(size: number | string | undefined) {
  const bytes = typeof size === 'string' ? Number.parseInt(size, 10) : size;
  return bytes !== undefined && Number.isFinite(bytes) ? bytes : -1;
}

/** A file has settled after three equal sizes in a row. */
export async function waitForFileToSettle(
  readInfo: () => Promise<{ size: number | string }>,
  { now = Date.now, sleep = wait, timeoutMs = FILE_SETTLE_TIMEOUT_MS, pollMs = FILE_SETTLE_POLL_MS }: Polling = {},
) {
  const start = now();
  let sizeBytes = -1;
  let unchanged = 0;
  while (now() - start < timeoutMs) {
    const size = parseSize((await readInfo().catch(() => undefined))?.size);
    unchanged = size > 0 && size === sizeBytes ? unchanged + 1 : 0;
    sizeBytes = size;
    if (unchanged === 2) return { sizeBytes, waitedMs: now() - start, stable: true, timedOut: false };
    await sleep(pollMs);
  }
  return { sizeBytes, waitedMs: now() - start, stable: false, timedOut: true };
}
