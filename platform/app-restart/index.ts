import { restartScripts } from '@platform/links';
import { reloadAppAsync } from 'expo';
import type { RestartOptions } from './types';

/** Starts the app's scripts again from the entry. */
export const restartApp = (options?: RestartOptions) => {
  void restartScripts(() => reloadAppAsync('restart'), { keepsLink: options?.keepsLink ?? false });
};
