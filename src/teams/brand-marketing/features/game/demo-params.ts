import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  Sundrel: {
    async params(ask) {
      const { id } = await ask<{ id: string }>('POST', '/-/partner/sundrel/games', { at: 'guessing' });
      return { gameId: id };
    },
    shows: 'Let’s play',
  },
};
