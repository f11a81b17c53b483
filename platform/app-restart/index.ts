import { restartScripts } from '@platform/links';
import { reloadAppAsync } from 'expo';

/** Starts the app's scripts again from the entry. */
export const restartApp = () => {
  void restartScripts(() => reloadAppAsync('restart'), { keepsLink: false });
};
