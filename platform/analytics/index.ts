import { areStandInsEnabled } from '@platform/stand-in';
import type { AnalyticsRecord, Engagement, ProductAnalytics } from './types';

/**
 * Stand-in for the partners' kits: it records what they would send. The last records stay readable, for tests and
 * developer screens; a page's own console and journeys find them as `recordedAnalytics`.
 */
const MOST_KEPT = 500;
const records: AnalyticsRecord[] = [];
let engagedUser: string | undefined;

export const recordedAnalytics = {
  records: () => [...records],
  engagedUser: () => engagedUser,
  clear: () => void records.splice(0),
};

if (areStandInsEnabled()) Object.assign(globalThis, { recordedAnalytics });

export const productAnalytics: ProductAnalytics = {
  async send(record) {
    if (!areStandInsEnabled()) return;
    records.push(record);
    if (records.length > MOST_KEPT) records.shift();
  },
};

export const engagement: Engagement = {
  changeUser(userId) {
    if (areStandInsEnabled()) engagedUser = userId;
  },
  clearUser() {
    engagedUser = undefined;
  },
};
