import assert from 'node:assert/strict';
import { ADA_ID, BEN_ID } from '../../local-service/subsystems/start/members.ts';
import type { Accounts } from '../../local-service/subsystems/wallet/accounts.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';
import { enterCode, field } from '../sign-in/steps.ts';

async function cardsOf(service: ServiceControl) {
  const all = await service.world<Record<string, Accounts>>('accounts');
  return all[ADA_ID]?.wallet.creditCards ?? [];
}

/** Types into an input of the vault, which no script can fill. */
async function typeIntoVault(app: App, field: string, text: string) {
  await app.page.getByTestId(`vault-${field}`).click();
  await app.page.keyboard.press('ControlOrMeta+A');
  await app.page.keyboard.type(text);
}

async function fillCard(app: App, number: string) {
  await typeIntoVault(app, 'cardNumber', number);
  await typeIntoVault(app, 'expirationDate', '1231');
  await typeIntoVault(app, 'cvv', '9871');
  await typeIntoVault(app, 'zipCode', '11201');
}

/** Everywhere outside the vault that a typed number could have got to. */
async function findTraces(app: App, service: ServiceControl, secret: string) {
  const page: string = await app.page.evaluate(`[
    document.documentElement.outerHTML, JSON.stringify(localStorage), JSON.stringify(sessionStorage),
    JSON.stringify(globalThis.recordedAnalytics.records()),
  ].join('')`);
  const places = { page, requests: JSON.stringify(await service.log()), world: JSON.stringify(await cardsOf(service)) };
  return Object.entries(places).flatMap(([place, text]) =>
    text.replaceAll(/\s/g, '').includes(secret) ? [place] : [],
  );
}

journey('A known card is claimed by its security code and what else the issuer wants', async ({ app, service }) => {
  await app.signIn();
  await app.press('Wallet', 'tab');
  await app.press('Link Harbor Cash Back');
  await app.press('Link card');
  await app.see('Following field(s) are invalid: Security code');

  await typeIntoVault(app, 'cvv', '123');
  await app.page.keyboard.press('Enter');
  await app.see('We need a few more details to link this card.');
  await typeIntoVault(app, 'expirationDate', '0930');
  await app.press('Link card');
  await app.see('The information you entered is incorrect. Please verify your information and try again.');
  await typeIntoVault(app, 'expirationDate', '0831');
  await app.press('Link card');
  await app.see('Harbor Cash Back ••••3021 is ready to use and earn points.');
  await app.press('Done');
  await app.find('Link Harbor Cash Back').waitFor({ state: 'hidden' });
  // The wallet turns to it, though the member had scrolled down a longer card's page.
  await app.seeInSight(app.find('Remove card'));
  // A member who reads that the card earns finds there what restaurants wait for.
  await app.press('Dining rewards', 'switch');
  await app.find('Dining rewards', 'switch').waitFor({ state: 'hidden' });
  assert.equal((await service.world<Record<string, string>>('dining-rewards'))[ADA_ID], 'ELIGIBLE');

  const sent = await service.requests('POST', '/card-vault/:environment/:vaultId/wallet/link');
  assert.deepEqual(sent.at(-1)?.body, {
    cards: [{ id: 2151, cvv: '{{cvv}}', expirationDate: '{{expirationDate}}' }],
  });
  assert.ok((await cardsOf(service)).some(({ id }) => id === 2151));
});

journey('A new card joins the wallet once its issuer agrees, and its number stays in the vault', async (tools) => {
  const { app, service, page } = tools;
  const number = '5555555555554444';
  await app.signIn();
  await app.open('/wallet/add');
  await fillCard(app, '5555555555554445');
  await app.press('Add card');
  await app.see('Check the card number');
  await typeIntoVault(app, 'cardNumber', number);

  await app.press('Add card');
  await app.simulate('Check fails temporarily');
  await app.press('Try again');
  await app.simulate('Issuer asks for confirmation');
  await page.frameLocator('iframe').getByRole('button', { name: 'No, this isn’t me' }).click();
  await app.see('We couldn’t verify your card');
  assert.equal((await cardsOf(service)).length, 2);
  await app.press('Use another card');

  await fillCard(app, number);
  assert.deepEqual(await findTraces(app, service, number), []);
  await app.press('Add card');
  // The card is taken, and the app never hears of it.
  await service.loseAnswer('/payment/third-party-card/:cardId/verification');
  await app.press('Verify this device');
  await app.see('Your card has been added');

  const added = (await cardsOf(service)).find(({ cardNumberLastFour }) => cardNumberLastFour === '4444');
  assert.equal(added?.brand, 'MASTERCARD');
  assert.deepEqual(await findTraces(app, service, number), []);

  // Whoever has gone on while a card was being added stays where they are.
  await app.open('/wallet/add');
  await fillCard(app, '4242424242424242');
  await service.hold('/card-vault/:environment/:vaultId/payment/third-party-card');
  await app.press('Add card');
  await app.press('Close');
  await app.press('Wallet', 'tab');
  await app.press('All merchants');
  await app.arriveAt('/wallet/card/merchants');
  await service.clearFaults();
  await app.see('Your card has been added');
  await app.see('Pay with your Zelk Card everywhere');
});

journey('A card is added after an identity check, also when the first one was left', async ({ app, service }) => {
  await app.signIn();
  await app.open('/wallet/add');
  await fillCard(app, '4242424242424242');
  await service.challenge('/card-vault/:environment/:vaultId/payment/third-party-card', 'STEP_UP_REQUIRED', {
    requestVerificationId: 'held-card',
    alternativeLoginMethods: ['sms'],
  });
  await app.press('Add card');
  await app.see('Verify your identity');
  await app.press('Close');
  await app.see('You didn’t finish the identity check, so your card wasn’t added.');
  assert.equal((await cardsOf(service)).length, 2);

  await app.press('Add card');
  await app.press(/^Text me a code/);
  await field(app, 'Code').waitFor();
  await enterCode(app, service, 'SMS');
  await app.see('Your card has been added');
  assert.equal((await cardsOf(service)).at(-1)?.cardNumberLastFour, '4242');
});

journey(
  'A new card goes into the phone’s wallet, and canceling that is not an error',
  async ({ app }) => {
    await app.signIn();
    await app.open('/wallet/add');
    await fillCard(app, '4242424242424242');
    await app.press('Add card');
    await app.see('Your card has been added');
    await app.open('/wallet');
    for (const page of [2, 3]) {
      await app.press('Next page');
      await app.find(new RegExp(`^Page ${page} of`), 'img').waitFor();
    }

    await app.press('Add to wallet');
    await app.press('Cancel');
    await app.seeNoMore('Add this card to your wallet?');
    assert.equal(await app.isSeen(/Unable to open link|ready to use/), false);

    await app.press('Add to wallet');
    await app.simulate('Issuer’s app isn’t installed');
    await app.see('Unable to open link, please try again');

    await app.press('Add to wallet');
    await app.press('Add card');
    await app.see('It’s ready to use.');
  },
  { phone: { hasTouch: false } },
);

journey(
  'A member without the Zelk Card finds it offered among their own cards',
  async ({ app }) => {
    await app.signIn(BEN_ID);
    await app.open('/wallet');
    await app.see('Nearby partners');
    for (const page of [2, 3, 4, 5]) {
      await app.press('Next page');
      await app.find(new RegExp(`^Page ${page} of`), 'img').waitFor();
    }
    await app.see('Exclusive Zelk Card benefits');
    await app.press(/^Meet the Zelk Card/);
    await app.arriveAt('/wallet/card/choose');
  },
  { phone: { hasTouch: false } },
);
