import { getStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { retryOnce } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import type { RewardsEligibilityEnum } from './types';

export const ENROLLMENT_PATH = '/neighborhood-rewards-enrollment';

const enrollmentSchema = s.object<{ status: RewardsEligibilityEnum }>({
  status: s.oneOf('ELIGIBLE', 'INELIGIBLE', 'OPT_OUT') as s.Schema<RewardsEligibilityEnum>,
});

export const fetchEligibility = () =>
  getStore().dispatch(async (_: unknown, __: unknown, { fetcher }: ThunkExtra) => ({
    data: enrollmentSchema((await fetcher.get({ url: ENROLLMENT_PATH, auth: true })).data),
  }));

/** Enrolls the member's cards, so that they earn at the program's restaurants. */
export const postEligibility = () =>
  getStore().dispatch((_: unknown, __: unknown, { fetcher }: ThunkExtra) =>
    fetcher.post({ url: `${ENROLLMENT_PATH}/card`, auth: true, body: {}, ...retryOnce }),
  );
