import assert from 'node:assert/strict';
import { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';
import { PHONE } from '../lib/phone.ts';
import { openCheck, pauseKitchen, readDining } from './steps.ts';

journey(
  'A card that was removed on another device isn’t exchanged for another one',
  async ({ app, browser, service }) => {
    await app.signIn();
    await pauseKitchen(app);
    await openCheck(app);
    await app.press(/^Zelk Card ••••0087/);
    await app.press(/^Debit/, 'radio');
    await app.find(/^Debit ••••9910/).waitFor();

    const device = await browser.newContext({ ...PHONE, hasTouch: false });
    const other = new App(await device.newPage(), app.url);
    await other.signIn();
    await other.open('/wallet');
    await other.press('Next page');
    other.page.once('dialog', (dialog) => void dialog.accept());
    await other.press('Remove card');
    await other.seeNoMore('Remove card');

    await app.press(/^Pay \$/);
    await app.see('This card is no longer in your wallet.');
    await app.find(/^Choose a card/).waitFor();
    assert.equal(await app.find(/^Pay \$/).isDisabled(), true);
    assert.deepEqual((await readDining(service)).payments, []);
  },
);
