import { AppState, type AppStateStatus, Platform } from 'react-native';

const listeners = new Set<(state: AppStateStatus) => void>();
let isUnderPage = false;

const read = (state: AppStateStatus) => (isUnderPage && state === 'active' ? 'inactive' : state);

export const getAppState = () => read(AppState.currentState as AppStateStatus);

/** Calls back at each change; in a browser a hidden page counts as "background". Gives the way to stop. */
export function onAppStateChange(listener: (state: AppStateStatus) => void) {
  const tell = (state: AppStateStatus) => listener(read(state));
  const subscription = AppState.addEventListener('change', tell);
  listeners.add(tell);
  return () => {
    subscription.remove();
    listeners.delete(tell);
  };
}

/**
 * For a page in the system's browser. An iPhone calls the app active beneath it, where an Android phone doesn't. But what the
 * member does there, such as linking an account, has to be read again when they are back.
 */
export function setUnderPage(isCovered: boolean) {
  if (Platform.OS !== 'ios' || isCovered === isUnderPage) return;
  isUnderPage = isCovered;
  for (const tell of [...listeners]) tell(AppState.currentState as AppStateStatus);
}
