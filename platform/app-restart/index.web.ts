import type { RestartOptions } from './types';

/** Starts the app's scripts again from the entry, on the first screen: the page's address may be what made it fail. */
export const restartApp = (options?: RestartOptions) =>
  options?.keepsLink ? globalThis.location.reload() : globalThis.location.replace('/');
