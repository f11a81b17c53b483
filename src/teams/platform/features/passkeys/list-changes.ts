import { useSyncExternalStore } from 'react';

let version = 0;
const listeners = new Set<() => void>();

export const getPasskeyListVersion = () => version;

export function subscribePasskeyList(listener: () => void): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

/** A passkey came, went or got another name: every screen that lists them reads them again. */
export function bumpPasskeyList(): void {
  version += 1;
  for (const listener of [...listeners]) listener();
}

export const usePasskeyListVersion = () => useSyncExternalStore(subscribePasskeyList, getPasskeyListVersion);
