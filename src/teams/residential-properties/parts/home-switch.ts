import { formatHome } from '@core/features/residence/address';
import type { ResidentUnit } from '@core/features/residence/types';

/** What connecting a home does to the current one; empty where there is none. */
export const describeHomeSwitch = (current: ResidentUnit | undefined, unitUuid: string) =>
  current && current.uuid !== unitUuid
    ? `This becomes your current home, and ${formatHome(current.lineOne, current.name) || 'your other home'} stays on your account.`
    : '';
