import type { AppGroup } from './types';

/** A browser has no companion programs, so nothing is written: a copy would only be another place to lose it. */
export const appGroup: AppGroup = {
  setItem: async () => {},
  removeItem: async () => {},
};
