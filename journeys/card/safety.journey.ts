/*
 * Checks the limits around a card's sensitive steps: the embedded PIN page, ids taken from links,
 * and the card number of a delinquent account. The journeys put the app into a state it should
 * withstand, then look at the service's log or the screen to see that nothing went through.
 */
import assert from 'node:assert/strict';
import { DAY_MS } from '../../core/src/services/time/durations.ts';
import { ADA_ID, CORA_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { addPurchases, creditAccountOf, openCardPage } from './card.ts';

journey('The PIN page can’t leave the issuer, and no other page can end the step', async ({ app, service, page }) => {
  const visited: string[] = [];
  // Should the frame ever get here, the visit is recorded and the page sends the message that ends
  // the step.
  await page.route('https://elsewhere.test/**', (route) => {
    visited.push(route.request().url());
    return route.fulfill({
      contentType: 'text/html',
      body: '<script>parent.postMessage("cardless_exit", "*")</script>',
    });
  });
  await openCardPage(app, CORA_ID);
  await app.press(/^Finish setting up your card/);
  const pin = page.frameLocator('iframe').getByLabel('New PIN');
  await pin.waitFor();
  await page.waitForFunction('document.querySelector("iframe").contentDocument.readyState === "complete"');

  // Tries three things: a link that leads the frame elsewhere, a message other than the exit, and
  // an exit message that names a foreign origin though its source is the frame.
  await page.evaluate(`{
    const frame = document.querySelector('iframe').contentWindow;
    frame.document.body.appendChild(Object.assign(frame.document.createElement('a'), { href: 'https://elsewhere.test/' })).click();
    frame.eval('parent.postMessage("cardless_loaded", "*")');
    dispatchEvent(new MessageEvent('message', { data: 'cardless_exit', origin: 'https://elsewhere.test', source: frame }));
  }`);
  // Filling the field works only while the PIN page is still in place.
  await pin.fill('8264');
  assert.deepEqual(visited, []);
  assert.deepEqual(await service.requests('POST', '/zelk-card/cards/:cardId/user-actions'), []);

  // The same exit message sent from the frame itself does end the step, with one request.
  await page.evaluate(
    `document.querySelector('iframe').contentWindow.eval('parent.postMessage("cardless_exit", "*")')`,
  );
  await app.see('Choose how you’ll pay your card');
  assert.equal((await service.requests('POST', '/zelk-card/cards/:cardId/user-actions')).length, 1);
});

journey('An id in a link can’t send a card request to another path', async ({ app, service }) => {
  await openCardPage(app);
  const { cardId } = (await creditAccountOf(service)).card;
  // Encoded, this stays one segment of the link. Put into a request path undecorated,
  // `x/../c1/freeze?` would turn `/cards/…/replace` into `/cards/c1/freeze`, with the rest cut off
  // as a query.
  const hostile = encodeURIComponent(`x/../${cardId}/freeze?`);
  app.expectError(/PathValueError/);
  const screens = [
    [`${hostile}/replace`, 'We couldn’t find this card'],
    [`${hostile}/manage`, 'We couldn’t load your card'],
    [`${hostile}/notifications/balance`, 'We couldn’t load this alert'],
    [`${cardId}/transactions/${hostile}`, 'We couldn’t load this transaction'],
  ] as const;
  for (const [link, text] of screens) {
    await app.open(`/wallet/cards/${link}`);
    await app.see(text);
  }
  assert.deepEqual(
    (await service.log()).filter(({ path }) => path.includes('freeze')),
    [],
  );
});

journey('The vault doesn’t reveal the number of an account that is delinquent', async ({ app, service }) => {
  await addPurchases(app, ADA_ID, 5);
  await service.setClock(new Date((await service.now()).getTime() + 70 * DAY_MS));
  // With its account unreadable, the app can't tell that it is delinquent, so holding back the
  // number is up to the vault.
  await service.refuse('/zelk-card/cards/:cardId/account', { status: 409, code: 'NOT_NOW' }, { times: 'always' });
  await app.signIn();
  await app.press('Wallet', 'tab');
  await app.see('We couldn’t load your balance');
  await app.press('Details');
  await app.see('We couldn’t show your card details');

  await app.press('Back');
  await app.see('We couldn’t load your balance');
  await app.find('Details').hover();
  // Once the account can be read again, the same button explains the lock instead of a general
  // failure.
  await service.clearFaults();
  await app.press('Details');
  await app.see('Your card details are locked');
});
