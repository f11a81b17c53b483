import { addPurchases } from '../../journeys/card/card.ts';
import { ELI_ID } from '../../local-service/subsystems/start/members.ts';
import { longListBench } from './long-list.ts';

export const bench = longListBench({
  name: 'Card transactions',
  size: 2000,
  memberId: ELI_ID,
  seed: (app, count) => addPurchases(app, ELI_ID, count),
  async findOpener(app) {
    await app.open('/wallet');
    return app.find('Activity');
  },
  firstRow: /Pending \(/,
});
