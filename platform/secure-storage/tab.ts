import type { TabStorage } from './types';

/** A phone's app has no page to reload. */
export const tabStorage: TabStorage = { keep: () => () => {}, find: async () => undefined };
