/*
 * Follows one transfer through a changed rate, an unreadable answer and a late failure. The routes
 * for the exchange and the status let the service do its work and alter only what the browser
 * receives, so the books remain a fair check. The status is held in a variable, which lets the
 * journey fail the transfer while its page is open.
 */
import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { agreeToTransfer, EXCHANGE, spentAtPartners } from './steps.ts';

journey(
  'A changed rate stops a transfer, and an unreadable response still ends at its receipt',
  async ({ app, page, service }) => {
    await app.signIn();
    await app.open('/rewards/transfer/aeroplan/points');
    await app.fill('Points to transfer', '2,000.00');
    await agreeToTransfer(app);
    await app.see(/^2,000 points$/);

    // Answered here without asking the service: the page has shown 2,000 and now hears 1,600, so
    // the press must not send the transfer.
    await page.route('**/preview?*', (route) => route.fulfill({ json: { transferredAmount: 1600 } }));
    await app.press('Transfer 2,000 points');
    await app.see('You’d now receive 1,600 instead of 2,000.');
    await app.press('Got it');
    await app.see(/^1,600 points$/);
    assert.deepEqual(await service.requests('POST', EXCHANGE), []);

    // The fetch passes the real request on, so the points do move; only the body of the answer is
    // emptied.
    await page.route(`**${EXCHANGE}`, async (route) => route.fulfill({ response: await route.fetch(), json: {} }));
    await app.press('Transfer 2,000 points');
    await app.see('Transfer complete');
    await app.seeNoMore('This may still be going through');
    assert.deepEqual(await spentAtPartners(service), [['Transfer to Air Canada Aeroplan', { points: 2000 }]]);

    // The route reads this variable at each request, so a later assignment changes the next
    // answer.
    let status = 'PENDING';
    await page.route('**/point-transfer/transfers/*', async (route) => {
      const response = await route.fetch();
      await route.fulfill({ response, json: { ...(await response.json()), status } });
    });
    await app.reload();
    await app.see('Transfer on its way');
    const countBalances = async () => (await service.requests('GET', '/loyalty/user')).length;
    // Counted before the status changes. Counted afterwards, it could already include the new
    // read, and the loop below would wait for one more.
    const before = await countBalances();
    status = 'FAILED';
    await app.see('Transfer didn’t go through');
    // The points are back, so the balance is read again.
    while ((await countBalances()) === before) await page.waitForTimeout(100);
    assert.equal(await app.isSeen('Transfer complete'), false);
  },
);
