import type { UpdateAnnouncement, UpdateService } from './types';

interface Release {
  type: 'new' | 'rollback';
  id: string;
  manifest?: unknown;
}

/**
 * A page gets its newest code with every load, so a browser has no bundle to swap. The rest is real: releases come
 * from the update service, are downloaded, wait, and count as running after the reload.
 */
const address = () => process.env.EXPO_PUBLIC_UPDATES_URL || `${globalThis.location.origin}/-/updates`;
const DEFAULT_HEADERS = { 'expo-channel-name': 'production' };

const RUNNING = 'updates.running';
const DOWNLOADED = 'updates.downloaded';

/** A mandatory update covers the app while it loads, so a dead line must end in a failure. */
const LONGEST_ANSWER_MS = 30_000;

const listeners = new Set<(announcement: UpdateAnnouncement) => void>();
let headers: Record<string, string> = DEFAULT_HEADERS;
let latest: Release | undefined;

const runningId = () => globalThis.localStorage.getItem(RUNNING) ?? undefined;

/** What runs already is not available any more: a rollback, above all, would be downloaded again at every start. */
function announcement(): UpdateAnnouncement {
  const currentlyRunning = { updateId: runningId() };
  if (!latest || latest.id === currentlyRunning.updateId) return { currentlyRunning };
  const { type, id, manifest } = latest;
  return { currentlyRunning, availableUpdate: { type, updateId: id, manifest } };
}

async function ask(path: string): Promise<Response> {
  const answer = await globalThis.fetch(address() + path, { headers, signal: AbortSignal.timeout(LONGEST_ANSWER_MS) });
  if (!answer.ok) throw new Error(`The update service answered ${answer.status}`);
  return answer;
}

export const updateService: UpdateService = {
  async check() {
    const answer = await ask('/manifest');
    const release = answer.status === 204 ? undefined : ((await answer.json()) as Release);
    const isNews = release !== undefined && release.id !== latest?.id;
    latest = release;
    if (isNews) for (const listener of [...listeners]) listener(announcement());
    const isAvailable = release !== undefined && release.id !== runningId();
    return { isAvailable, updateId: isAvailable ? release.id : undefined };
  },

  async fetch() {
    if (!latest) throw new Error('There is no update to download');
    await ask(`/bundles/${encodeURIComponent(latest.id)}`);
    globalThis.localStorage.setItem(DOWNLOADED, latest.id);
  },

  async reload() {
    const downloaded = globalThis.localStorage.getItem(DOWNLOADED);
    if (downloaded) globalThis.localStorage.setItem(RUNNING, downloaded);
    globalThis.localStorage.removeItem(DOWNLOADED);
    globalThis.location.reload();
  },

  onAnnouncement(listener) {
    listeners.add(listener);
    listener(announcement());
    return () => {
      listeners.delete(listener);
    };
  },

  overrideRequestHeaders(override) {
    headers = override ?? DEFAULT_HEADERS;
  },
};
