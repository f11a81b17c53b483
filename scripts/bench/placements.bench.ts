/*
 * Compares opening a tab with 30 placements with opening it with 3.
 */
import { longListBench } from './long-list.ts';

export const bench = longListBench({
  name: 'A page of placements',
  size: 30,
  shortSize: 3,
  // The service holds the placements, so a refused request must fail here and not leave a list of
  // the wrong length.
  seed: (app, count) =>
    app.page.request.post(`${app.url}/-/web/demo/placements`, {
      data: { screenId: 'EverydayRewards', count },
      failOnStatusCode: true,
    }),
  async findOpener(app) {
    await app.open('/travel');
    return app.find('Everyday Rewards', 'tab');
  },
  // A placement's heading comes with its cards.
  firstRow: /Picks no\. 1/,
});
