import type { AppStore } from './create-store';

let current: AppStore | undefined;

export function setStore(store: AppStore) {
  current = store;
}

/** For code that may run before the store is built. */
export const findStore = (): AppStore | undefined => current;

/** The app's store, for code outside screens. */
export function getStore(): AppStore {
  if (!current) throw new Error('The store is read before it is built');
  return current;
}
