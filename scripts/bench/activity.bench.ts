import { ELI_ID } from '../../local-service/subsystems/start/members.ts';
import { longListBench } from './long-list.ts';

export const bench = longListBench({
  name: 'Rewards activity',
  size: 2000,
  // He has no history of his own.
  memberId: ELI_ID,
  seed: (app, count) =>
    app.page.request.post(`${app.url}/-/web/demo/activity`, {
      data: { memberId: ELI_ID, count },
      failOnStatusCode: true,
    }),
  async findOpener(app) {
    await app.open('/rewards');
    return app.find(/^Activity/);
  },
  // The rewards screen shows the first three already.
  firstRow: /Bonus no\. 4/,
});
