import { AppState, type AppStateStatus } from 'react-native';

/** Calls back at each change; in a browser a hidden page counts as "background". Gives the way to stop. */
export function onAppStateChange(listener: (state: AppStateStatus) => void) {
  const subscription = AppState.addEventListener('change', listener);
  return () => subscription.remove();
}

export const getAppState = () => AppState.currentState;
