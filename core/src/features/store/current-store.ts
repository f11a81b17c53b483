import type { AppStore } from './create-store';

let current: AppStore | undefined;

export function setStore(store: AppStore) {
  current = store;
}

/** The app's store, for code outside screens. */
export function getStore(): AppStore {
  if (!current) throw new Error('The store is read before it is built');
  return current;
}
