import type { FlagClient } from '@platform/flags';
import { useSyncExternalStore } from 'react';

let live: FlagClient | undefined;
const watchers = new Set<() => void>();

const tellAll = () => {
  for (const tell of [...watchers]) tell();
};

/** The client that polls while the app runs; nothing before the first frame is drawn. */
export const getFlagClient = () => live;

export function setFlagClient(client: FlagClient | undefined) {
  live?.off('ready', tellAll);
  live = client;
  live?.on('ready', tellAll);
  tellAll();
}

function watch(redraw: () => void) {
  watchers.add(redraw);
  return () => {
    watchers.delete(redraw);
  };
}

export const useFlagClient = () => useSyncExternalStore(watch, getFlagClient);
export const useIsFlagClientReady = () => useSyncExternalStore(watch, () => live?.isReady() ?? false);
