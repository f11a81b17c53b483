import { reloadAppAsync } from 'expo';

/** Starts the app's scripts again from the entry. */
export const restartApp = () => {
  void reloadAppAsync('restart');
};
