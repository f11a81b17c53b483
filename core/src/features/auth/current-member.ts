import { findStore } from '@core/features/store/current-store';
import { useSyncExternalStore } from 'react';
import { idTokenInfoSelector } from './member-claims';

/** The id of the member who is signed in, for code outside screens. */
export function getCurrentMemberId(): string | undefined {
  const store = findStore();
  return store && idTokenInfoSelector(store.getState()).zelkMemberId;
}

const subscribe = (listener: () => void) => findStore()?.subscribe(listener) ?? (() => {});

export const useCurrentMemberId = () => useSyncExternalStore(subscribe, getCurrentMemberId);
