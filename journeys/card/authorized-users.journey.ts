/*
 * Adds people to a cardholder's account from the card page, during set-up and on a new Morvane
 * card. The form is filled in by one helper, and the results are read from the account's list of
 * cards, where the cardholder's own come first. The cases cover age limits, corrected names,
 * failed invites and presses made twice.
 */
import assert from 'node:assert/strict';
import { BEN_ID, CORA_ID } from '../../local-service/subsystems/start/members.ts';
import type { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';
import { confirmDetailsAndSubmit, enterFinances, openSelector } from './apply.ts';
import { creditAccountOf, openCardPage } from './card.ts';

const USERS = '/zelk-card/cards/:cardId/authorized-users';

/**
 * Leaves the form open and unsent, because callers go on with different buttons. The curly
 * apostrophe in the last name is deliberate input: the stored name is expected with a straight
 * one.
 */
async function enterPerson(app: App, firstName: string, dateOfBirth: string) {
  await app.press('Add an authorized user');
  await app.fill('First name', firstName);
  await app.fill('Last name', 'O’Neil');
  await app.fill('Date of birth', dateOfBirth);
}

journey(
  'A partner is invited once, after failed sends and a corrected name, and given a limit',
  async ({ app, service }) => {
    await openCardPage(app);
    await app.press('More');
    await app.press('Authorized users');
    await app.see('Luca Ferraro');
    // A date in 2020 falls under the minimum age of 13. The form stays open, so only the date has
    // to be typed again.
    await enterPerson(app, 'Sma', '01012020');
    await app.press('Continue');
    await app.see('Authorized users must be at least 13 years old');
    await app.fill('Date of birth', '04121993');
    await app.fill('Email', 'sam@zelk.test');
    await app.press('Continue');
    await app.see('Sent to sam@zelk.test');
    // The request that adds the person loses its answer, and sending the invite is refused three
    // times. All three presses in the loop must end in the error message, without adding the
    // person again.
    await service.fault(USERS, { kind: 'lose-answer', status: 502 }, { method: 'POST' });
    await service.refuse(`${USERS}/send`, { status: 500, code: 'DOWN' }, { times: 3 });
    for (const _ of [1, 2, 3]) {
      await app.press('Send invite');
      await app.see(/Please try again/);
    }
    // The name is corrected after the person may already exist in the service. The invite must go
    // out under the new name without another request to add someone, which the count of 1
    // confirms.
    await app.press('Edit Name');
    await app.fill('First name', 'Sam');
    await app.press('Continue');
    await app.press('Send invite');
    await app.see('Invite pending');
    assert.equal((await service.requests('POST', USERS)).length, 1);

    await app.press(/^Activate their card/);
    await app.see('Sam needs to accept your invite first.');
    await app.press(/^Monthly limit/);
    await app.fill('Amount', '500');
    await app.press('Save');
    await app.see('$500.00');
    await app.press(/^Rewards go to/);
    await app.press('Sam', 'radio');
    await app.seeNoMore('Who earns the rewards?');
    await app.press('Done');
    await app.see('You can have up to 5 authorized users.');

    const { cards } = (await creditAccountOf(service)).account;
    // Skips the two cards that were there before. What remains must be a single card, with the
    // corrected name and the limit as the number 500.
    assert.deepEqual(
      cards.slice(2).map(({ nameOnCard, role, monthlyLimit }) => [nameOnCard, role, monthlyLimit?.amount]),
      [["Sam O'Neil", 'PARTNER', 500]],
    );
  },
);

journey('During set-up, a teenager is added, corrected, and sent a card on continuing', async ({ app, service }) => {
  await openCardPage(app, CORA_ID);
  await app.press(/^Finish setting up your card/);
  await app.pressDouble('Skip for now');
  await app.press('Confirm');
  // Works out a birthday on January 1, fifteen years back by the service's clock: in 2027 that
  // gives 01012012. The person stays a teenager however the clock is set.
  await enterPerson(app, 'Mya', `0101${(await service.now()).getFullYear() - 15}`);
  await app.press('Save');
  await app.press(/^Mya/);
  await app.fill('First name', 'Mia');
  await app.press('Save');
  await app.see("Mia O'Neil");
  await app.press('Continue');
  await app.see('Metro Bikes');

  const { cards } = (await creditAccountOf(service, CORA_ID)).account;
  // Only the cardholder's own card is skipped here. One card must follow it, named Mia and not
  // Mya, with the role CHILD.
  assert.deepEqual(
    cards.slice(1).map(({ nameOnCard, role }) => [nameOnCard, role]),
    [["Mia O'Neil", 'CHILD']],
  );
});

journey('A Morvane cardholder picks a design for an authorized user', async ({ app, service }) => {
  await openSelector(app, BEN_ID);
  await app.page.getByText('Morvane', { exact: true }).click();
  await app.press('Apply for Morvane');
  await app.press(/^Matte/, 'radio');
  await app.press('Continue');
  await enterFinances(app);
  await confirmDetailsAndSubmit(app);
  await app.press('Accept offer');
  await app.press('Go to my card');
  await app.press('More');
  await app.press('Authorized users');
  await app.see('Additional Priority Pass');
  await enterPerson(app, 'Mia', `0101${(await service.now()).getFullYear() - 15}`);
  await app.press('Continue');
  await app.press(/^Mirror/, 'radio');
  // The second press mustn't skip past the next screen or order the card early; the test still
  // expects to press the order button itself.
  await app.pressDouble('Continue');
  await app.see('You activate their physical card');
  await app.press('Order their card');
  await app.see('Activate their card');
  // Index 1 is the card just added, after the cardholder's own. Its design must be the one picked
  // for this person, not the Matte chosen for the main card.
  assert.equal((await creditAccountOf(service, BEN_ID)).account.cards[1]?.cardDesign, 'MIRROR');
});
