import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { signInAda } from './member.ts';

const cases = [
  {
    screen: '/rent',
    request: '/payment/tenant-ledger',
    body: { charges: [{ description: 'Rent' }] },
    never: '$0.00',
    after: '$2,140.00',
  },
  { screen: '/rent', request: '/resident/unit', body: {}, never: 'later version', after: 'Balance due' },
  { screen: '/rent', request: '/resident/unit', body: null, never: 'No home yet', after: 'Balance due' },
  {
    screen: '/rent',
    request: '/payment/history/v2',
    body: { payments: null },
    never: 'will show up here',
    after: 'December rent',
  },
  {
    screen: '/wallet',
    request: '/wallet',
    body: { creditCards: null, bankAccounts: [] },
    never: 'stopped working',
    after: '9910',
  },
  {
    screen: '/checkout/osteria-lina-dinner',
    request: '/v1/checkout/sessions/osteria-lina-dinner',
    body: {
      id: 'osteria-lina-dinner',
      status: 'OPEN',
      version: 1,
      data: {},
      uiComponents: [{ type: 'TOTAL_SUMMARY', config: { bondTo: { totals: 'totals' } } }],
    },
    never: '$0.00',
    after: '$91.46',
  },
];

journey(
  'A malformed response is reported and shown as an error with a retry, never as a fact',
  async ({ app, page, service }) => {
    await signInAda(app);
    for (const { screen, request, body, never, after } of cases) {
      const matches = ({ pathname }: URL) => pathname.endsWith(`/api${request}`);
      await page.route(matches, (route) =>
        route.fulfill({ contentType: 'application/json', body: JSON.stringify(body) }),
      );
      await app.open(screen);
      const retry = app.find(/try again/i).first();
      await retry.waitFor();
      assert.equal(await app.isSeen(never), false, `${request} showed "${never}"`);
      await page.unroute(matches);
      // Some screens have retried by themselves in the meantime.
      await retry.dispatchEvent('click', {}, { timeout: 1000 }).catch(() => {});
      await app.see(after);
    }
    const reports = async () => JSON.stringify(await service.world('crashReports'));
    while (!(await reports()).includes('Expected a number at response.total, got undefined'))
      await page.waitForTimeout(100);
  },
);
