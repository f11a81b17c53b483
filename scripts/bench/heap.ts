import { setTimeout as pause } from 'node:timers/promises';
import type { CDPSession } from 'playwright-core';

const PAUSE_MS = 1500;
const MOST_READINGS = 10;
/** Readings of a page at rest differ by far less. */
const TOLERANCE = 0.005;

/**
 * Bytes that live on the page's script heap. For seconds after a first collection the browser's figure is a megabyte or
 * more off, in either direction, and longer on a busy machine. So it collects again until two readings agree; a page that
 * doesn't come to rest has no figure.
 */
export async function readHeap(devtools: CDPSession): Promise<number> {
  await devtools.send('HeapProfiler.enable');
  let last = Number.NaN;
  for (let reading = 0; reading < MOST_READINGS; reading += 1) {
    await devtools.send('HeapProfiler.collectGarbage');
    const { usedSize } = await devtools.send('Runtime.getHeapUsage');
    if (Math.abs(usedSize - last) < usedSize * TOLERANCE) return usedSize;
    last = usedSize;
    await pause(PAUSE_MS);
  }
  return Number.NaN;
}
