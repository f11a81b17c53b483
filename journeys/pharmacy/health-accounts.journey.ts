/*
 * Covers reimbursement from a linked health account for three members: a traditional claim,
 * linking and unlinking an account and a card, and filling in missing details. Several steps set
 * up a refusal, press, read the error and press again, so the second press shows that the form
 * recovers. Screens are checked first, then the service's records or its request log.
 */
import assert from 'node:assert/strict';
import { ADA_ID, BEN_ID, CORA_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { CLAIM, fillHealthCard, healthOf } from './steps.ts';

const WALLET = '/wallet?cardType=hsa-fsa';

journey('A link opens the claims, and a traditional claim joins them and moves on', async ({ app, service }) => {
  await app.signIn();
  await app.open('/rewards/pharmacy/reimbursement-history');
  await app.see('Follow your claims from submission to payment.');
  await app.checkScreen('the reimbursement history');
  // The last one is that of the sheet on top.
  await app
    .find(/^\$17\.23/)
    .last()
    .click();
  await app.see('Allergy Medicine');
  await app.find('Close').last().click();
  await app.seeNoMore('Allergy Medicine');
  await app.press('Close');

  await app.press('Reimburse $25.28');
  await app.press('I agree to the reimbursement terms', 'checkbox');
  // The refusal has to be in place before the press it is meant for. Its message is internal, and
  // the member sees a general text instead.
  await service.refuse(CLAIM, { status: 422, code: 'NOT_TODAY', message: 'internal detail' });
  await app.press('Reimburse $25.28');
  await app.see('Error submitting your claim. Please verify your details and try again.');
  await app.press('Reimburse $25.28');
  await app.see('Funds will be deposited to your account ending in 6789 in 3-6 weeks.');
  await app.press('Done');
  await app.find(/^\$25\.28.*Claimed/).waitFor();

  // Moves the service's clock on by 60,000 ms, one minute, after which the claim shows as in
  // review.
  await service.setClock(new Date((await service.now()).getTime() + 60_000));
  await app.open(WALLET);
  await app.see('In review');
  await app.open('/wallet/health/reimburse/9a4c11d2-7e35-4b60-8f1d-000000002403');
  // A link to a purchase that is already claimed opens on a notice instead of a second claim.
  await app.see('Nothing to reimburse');
  // Two requests are the refused one and the accepted one. Amounts are kept in cents, so $25.28 is
  // 25_28.
  assert.equal((await service.requests('POST', CLAIM)).length, 2);
  assert.equal((await healthOf(service, ADA_ID)).claims.at(-1)?.amountCents, 25_28);
});

journey('An account is linked, claims automatically, and is unlinked again', async ({ app, service }) => {
  await app.signIn(BEN_ID);
  await app.open(WALLET);
  await app.press('Reimburse $28.78');
  await app.press(/^Link your HSA\/FSA account/);
  await app.fill('Search provider', 'nothing');
  await app.see('No results found');
  await app.fill('Search provider', 'maple');
  await app.press('Maple Benefits');
  await app.press('Continue');
  await app.press('Continue');
  await app.see('Enter the last 4 digits');
  // Five digits go into a field for four. The request log is searched for 1234 further down, which
  // would find the number cut to four digits as well as the full entry.
  await app.fill('Last 4 digits of your SSN', '12345');
  // Typed as month, day and year without separators: 11021987 must reach the service as
  // 1987-11-02.
  await app.fill('Date of birth', '11021987');
  await app.fill('ZIP code', '60614');
  await app.press('Continue');
  await app.press('Link account');
  await app.see('Choose your kind of plan');
  await app.press(/^HSA\s*Health Savings Account/, 'radio');
  await app.checkScreen('the plan');
  await app.press('Link account');
  await app.see('Account linked successfully');
  // Back on the claim that needed the account.
  await app.see('Maple Benefits HSA');
  await app.press('Close');
  await app.see('$620.00');
  // The log is read as one string, so the check on the digits covers every part of the recorded
  // requests, not one named property.
  const log = JSON.stringify(await service.requests('POST', '/pharmacy/hsafsa/users/:userId'));
  assert.match(log, /"dateOfBirth":"1987-11-02"/);
  assert.doesNotMatch(log, /1234/);

  await app
    .find(/^\$21\.99/)
    .last()
    .click();
  await app.see('You cannot reimburse a purchase that was made prior to your plan start date.');
  await app.press('Close');

  await app.press('Link card');
  await fillHealthCard(app, '4242424242424242');
  await app.press('Link card');
  // Naming the method keeps the refusal to the POST that gives consent.
  await service.refuse('/pharmacy/hsafsa/claim/consent', { status: 500, code: 'INTERNAL_ERROR' }, { method: 'POST' });
  await app.press('Auto-reimburse instant claims: Off');
  await app.see(/A small fee comes off each refund\.$/);
  await app.press('Enable');
  await app.see('Something went wrong. Please try again.');
  await app.press('Enable');
  await app.see('Auto-reimburse turned on');
  await app.press('Manage');
  await app.see('••••7315');
  await app.checkScreen('the accounts');
  await app.press('Toggle auto instant reimbursements', 'switch');
  await app.see('Auto instant reimbursements turned off');

  await service.refuse('/wallet/cards/:cardId', { status: 409, code: 'NOT_NOW' });
  await app.press('Unlink HSA/FSA card');
  await app.press('Unlink card');
  // The error is looked for inside the dialog, which shows that it stays open and can be pressed
  // again.
  await app
    .find('Are you sure you want to unlink your card?', 'dialog')
    .getByText('Failed to unlink card. Please try again.')
    .waitFor();
  await app.press('Unlink card');
  await app.see('HSA/FSA card unlinked successfully');
  await app.press('Manage');
  await app.press('Unlink Maple Benefits');
  await app.press('Unlink account');
  await app.see('Account unlinked successfully');
  await app.see('Link FSA or HSA');

  // The account and the consent must both be gone after unlinking. No claim may exist either,
  // since the $28.78 one was opened and closed without being submitted.
  const { account, instantConsent } = await healthOf(service, BEN_ID);
  assert.deepEqual([account, instantConsent.givenAt], [undefined, undefined]);
  assert.equal((await healthOf(service, BEN_ID)).claims.length, 0);
});

journey('An account that lacks a few details asks for those only', async ({ app, service }) => {
  await app.signIn(CORA_ID);
  await app.open(WALLET);
  await app.see('Your benefits administrator needs a few more details.');
  await app.press('Add details');
  await app.see('Last 4 digits of your SSN');
  // isSeen answers at once, so the wait for the SSN field comes first. Without it the date could
  // be missing merely because the form isn't drawn yet.
  assert.equal(await app.isSeen('Date of birth'), false);
  await app.checkScreen('the missing details');
  await app.fill('Last 4 digits of your SSN', '4821');
  await app.fill('ZIP code', '11201');
  await service.refuse('/pharmacy/hsafsa/users/:userId', { status: 500, code: 'INTERNAL_ERROR' }, { method: 'PATCH' });
  await app.press('Continue');
  await app.see('We couldn’t save your details. Check them and try again.');
  await app.press('Continue');
  await app.see('Account linked successfully');
  await app.see('$940.00');
  // The mark for missing details must be gone from the records, not just from the screen.
  assert.equal((await healthOf(service, CORA_ID)).incomplete, undefined);
});
