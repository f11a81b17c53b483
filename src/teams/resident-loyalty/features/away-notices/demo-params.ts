/*
 * Posts a sample away notice for the demo, with the same text as its body that the entry names
 * under shows.
 */
import type { DemoParams } from '@core/services/navigation/route-params';
import { toCalendarDate } from '@core/services/time/calendar-date';
import { addDays } from 'date-fns/addDays';

const property = '/property/7a3e9b10-4d5c-4b8f-a2e1-6c0d9f8b3a48';
const resident = '/resident/9c4d2e18-7b05-4f6a-a3d1-000000005102';

export const demoParams: DemoParams = {
  AwayNotice: {
    // The dates count from the current day, so the notice stays in the future: run on 1 March, it
    // covers 8 to 13 March.
    async params(ask) {
      await ask('POST', `${property}${resident}/away-notices`, {
        body: 'Visiting family',
        startDate: toCalendarDate(addDays(new Date(), 7)),
        endDate: toCalendarDate(addDays(new Date(), 12)),
        allowPmUnitAccess: true,
        deliverMailToUnit: false,
        deliverPackagesToUnit: true,
      });
      return undefined;
    },
    shows: 'Visiting family',
  },
};
