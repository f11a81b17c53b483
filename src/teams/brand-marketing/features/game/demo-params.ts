import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  Sundrel: { params: { gameId: 'no-such-game' }, shows: 'Something went wrong' },
};
