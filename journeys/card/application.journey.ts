import assert from 'node:assert/strict';
import type { Books } from '../../local-service/subsystems/books/types.ts';
import { securityCodeOf } from '../../local-service/subsystems/card/secrets.ts';
import { BEN_ID, ELI_ID } from '../../local-service/subsystems/start/members.ts';
import type { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';
import { creditAccountOf } from './card.ts';

const APPLICATION = '/zelk-card/applications/:applicationId';

async function openSelector(app: App, memberId: string) {
  await app.signIn(memberId);
  await app.press('Wallet', 'tab');
  await app.press(/^Earn even more rewards/);
  await app.see('Zelk Blue');
}

async function enterFinances(app: App, { income = '120000', source = 'Employed', ssn = '6789' } = {}) {
  await app.fill('Total annual income', income);
  await app.fill('Monthly rent or mortgage', '1800');
  await app.page.getByText(source, { exact: true }).click();
  await app.fill('Last 4 digits of your SSN', ssn);
  await app.press('Continue');
}

async function submitTerms(app: App) {
  await app.press(/^I agree to get notices/, 'checkbox');
  await app.press(/^I’ve read the rates/, 'checkbox');
  await app.press('See my offer');
}

async function confirmDetailsAndSubmit(app: App) {
  await app.see('Confirm your details');
  await app.press('Continue');
  await submitTerms(app);
}

journey('A new member goes from no card to an activated one', async ({ app, service, page }) => {
  await openSelector(app, ELI_ID);
  const hero = await page.getByTestId('tier-hero').boundingBox();
  assert.ok(hero);
  await page.mouse.move(hero.x + 260, hero.y + 80);
  await page.mouse.down();
  await page.mouse.move(hero.x + 60, hero.y + 84, { steps: 10 });
  await page.mouse.up();
  await app.press('Apply for Vantor');
  await app.press(/^Mirror/);
  await app.press('Continue');

  await enterFinances(app, { ssn: '0000' });
  await app.see(/Please enter your full Social Security number/);
  assert.equal(await page.getByLabel('Social Security number').inputValue(), '');
  assert.equal(await page.getByLabel('Total annual income').inputValue(), '$120,000');
  await app.fill('Social Security number', '123450000');
  await app.press('Continue');

  await app.press(/^Date of birth/);
  await page.getByRole('textbox', { name: 'Date of birth' }).fill('01012020');
  await app.press('Save');
  await app.see('You must be at least 18 years old.');
  await page.getByRole('textbox', { name: 'Date of birth' }).fill('07082000');
  await app.press('Save');
  await app.seeNoMore('Edit date of birth');
  await app.press('Continue');
  await app.fill('Find your address', '48 Alder');
  await app.press(/^48 Alder/);
  await app.see('Your home address');
  await page.waitForFunction('document.querySelector("[autocomplete=postal-code]").value !== ""');
  await app.press('Save address');
  await app.see(/48 Alder Court, Brooklyn, NY 11201/);
  await app.press('Continue');
  await app.press('See my offer');
  await app.see('Please check both boxes to continue.');
  await submitTerms(app);

  await app.see('You’re approved!');
  await app.checkScreen('approved');
  await service.delay(`${APPLICATION}/accept`, 400);
  await app.find('Accept offer').dblclick();
  await app.press('Go to my card');
  await app.see('Card balance');
  await app.seeNoMore(/^Earn even more rewards/);
  const { card } = await creditAccountOf(service, ELI_ID);
  await app.press('Activate');
  await app.press('Enter CVC instead');
  await page.getByTestId('vault-cvc').click();
  await page.keyboard.type(securityCodeOf(card.cardId));
  await app.press('Activate card');
  await app.see('Your card is active');

  assert.deepEqual([card.cardProduct, card.cardDesign], ['TOLVO', 'MIRROR']);
  const { entries = [] } = (await service.world<Record<string, Books>>('books'))[ELI_ID] ?? {};
  assert.deepEqual(
    entries.filter(({ description }) => description === 'Annual fee').map(({ totalCents }) => totalCents),
    [95_00],
  );
  const inPage = await page.evaluate('JSON.stringify([localStorage, recordedAnalytics.records()])');
  assert.ok(
    !JSON.stringify([inPage, await service.log(), await service.world('card-applications')]).includes('123450000'),
  );
});

journey('A counteroffer is accepted with its finish, through a lost response', async ({ app, service }) => {
  await openSelector(app, BEN_ID);
  await app.page.getByText('Morvane', { exact: true }).click();
  await app.press('Apply for Morvane');
  await app.press(/^Matte/);
  await app.press('Continue');
  await enterFinances(app, { income: '60000' });
  await confirmDetailsAndSubmit(app);
  await app.press('Review this offer');
  await app.press(/^Mirror/);
  await app.press('Continue');
  await app.see('Zelk Vantor Card');
  await service.loseAnswer(`${APPLICATION}/accept`);
  await app.press('Accept offer');
  await app.see(/couldn’t confirm|not sure|may have/i);
  await app.reload();
  await app.see('Your card is ready to use');

  const accounts = (await service.world<Record<string, unknown[]>>('card-accounts'))[BEN_ID];
  const { card } = await creditAccountOf(service, BEN_ID);
  assert.deepEqual([accounts?.length, card.cardProduct, card.cardDesign], [1, 'TOLVO', 'MIRROR']);
  assert.equal((await service.requests('PUT', `${APPLICATION}/options`)).length, 1);
});

journey('An application is kept waiting, then declined', async ({ app, service }) => {
  await openSelector(app, BEN_ID);
  await service.refuse('/zelk-card/applications', { status: 409, code: 'NOT_NOW' });
  await app.press('Apply for Blue');
  await app.see('We couldn’t start your application');
  await app.press('Try again');
  await enterFinances(app, { income: '9000', source: 'Other' });
  await confirmDetailsAndSubmit(app);
  await app.page.getByText('We’re reviewing your application').waitFor({ timeout: 20_000 });
  await service.setClock(new Date((await service.now()).getTime() + 3 * 60 * 1000));
  await app.see('We can’t offer you a card right now');
  await app.press('Done');
  await app.seeNoMore('We can’t offer you a card right now');
});

journey('An identity check and a frozen credit file are cleared', async ({ app, service }) => {
  await openSelector(app, BEN_ID);
  await app.press('Apply for Blue');
  await enterFinances(app, { ssn: '9999' });
  await app.press(/^Legal name/);
  await app.fill('First name', 'Benjamin');
  await app.press('Save');
  await app.seeNoMore('Edit legal name');
  await app.press('Back');
  await app.fill('Last 4 digits of your SSN', '9999');
  await app.press('Continue');
  await confirmDetailsAndSubmit(app);
  await app.press('Verify my identity');
  await app.press('Verify my phone');
  await app.see(/We have what we need/);
  await service.setClock(new Date((await service.now()).getTime() + 60 * 1000));
  await app.press('I’ve lifted the freeze');
  await app.see('You’re approved!');
});
