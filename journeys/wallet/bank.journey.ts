import assert from 'node:assert/strict';
import { DAY_MS, MINUTE_MS } from '../../core/src/services/time/durations.ts';
import { ADA_ID, BEN_ID } from '../../local-service/subsystems/start/members.ts';
import type { Accounts } from '../../local-service/subsystems/wallet/accounts.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';

async function openAccounts(app: App) {
  await app.press('Wallet', 'tab');
  await app.press('Accounts', 'tab');
  await app.see('Bank accounts');
}

async function accountsOf(service: ServiceControl, memberId: string) {
  const all = await service.world<Record<string, Accounts>>('accounts');
  return all[memberId]?.wallet.bankAccounts ?? [];
}

/** What the system's dialogs said; each is accepted or turned down as the journey wants. */
function answerDialogs(app: App) {
  const said: string[] = [];
  const answer = { isYes: true };
  app.page.on('dialog', (dialog) => {
    said.push(dialog.message());
    void (answer.isYes ? dialog.accept() : dialog.dismiss());
  });
  return { said, answer };
}

journey('A bank account is added by its numbers and proves itself by two small deposits', async ({ app, service }) => {
  await app.signIn();
  await openAccounts(app);
  await app.checkScreen('the accounts');
  await app.press('Add');
  await app.press(/^Enter account numbers/);

  await app.fill('Routing number', '123456789');
  await app.see('Invalid routing number');
  await app.fill('Routing number', '220000000');
  await app.see('Alder Savings Bank');
  await app.fill('Account number', '900012344321');
  await app.press('Add bank account');
  await app.see("You've already linked this account. Please enter a different account number.");
  await app.fill('Account number', '900012340905');
  await app.press('Add bank account');

  await app.press(/^Continue with manual verification/);
  await app.press('Send deposits');
  await app.see('You will receive two small deposits in the next business day to your account ending in 0905.');
  await app.press('View my Bank Accounts');
  await app.see('Pending verification');

  await app.press(/^Alder Savings Bank Checking/);
  await app.press('Verify account');
  await app.see('Please look for two small deposits to your account ending in 0905.');
  await app.press('Verify');
  await app.see('Enter both amounts.');
  await app.fill('First deposit, in cents', '09');
  await app.fill('Second deposit, in cents', '05');
  await app.press('Verify');
  await app.see('The deposits haven’t arrived yet. Please try again later.');

  await service.setClock(new Date((await service.now()).getTime() + DAY_MS + MINUTE_MS));
  await app.fill('First deposit, in cents', '44');
  await app.fill('Second deposit, in cents', '05');
  await app.press('Verify');
  await app.see(/don’t match the deposits/);
  await app.checkScreen('the deposits sheet');
  await app.fill('First deposit, in cents', '09');
  await app.press('Verify');
  await app.see('Bank account verified');
  await app.see('You can now start using this bank account for payments');
  await app.press('Done');

  const added = (await accountsOf(service, ADA_ID)).find(({ achAccount }) => achAccount === '0905');
  assert.equal(added?.verificationStatus, 'VERIFIED');
  assert.equal(added?.name, 'Alder Savings Bank Checking');
});

journey('A bank account is linked at the bank, made the default one, renamed and removed', async ({ app, service }) => {
  const { said, answer } = answerDialogs(app);
  await app.signIn();
  await openAccounts(app);

  await app.press('Add');
  await app.press(/^Sign in to your bank/);
  await app.simulate('Account is already linked');
  await app.see('The bank accounts you selected have already been linked.');
  await app.press(/^Sign in to your bank/);
  await app.press(/^Everyday Checking ••••5120/);
  await app.see('Successfully connected account');
  await app.press('Make default');
  await app.find(/^Everyday Checking\s*Default/).waitFor();

  await app.press(/^Everyday Checking/);
  await app.press('Remove account');
  await app.press(/^Household/);
  await app.press('Rename');
  await app.fill('Name', 'Rent money');
  await service.refuse('/wallet/bank-accounts/:accountId', { status: 500, code: 'INTERNAL_ERROR' });
  // The second press finds another screen under the finger, and is not meant for it.
  await app.findReady('Save').dblclick();
  await app.see('We couldn’t rename this account. Please try again.');
  assert.equal(app.path, '/wallet');
  await app.find(/^Household/).waitFor();

  await app.press(/^Household/);
  answer.isYes = false;
  await app.press('Remove account');
  await app.press(/^Household/);
  answer.isYes = true;
  await app.press('Remove account');
  await app.find(/^Household/).waitFor({ state: 'hidden' });
  // It leaves the page before the service has answered.
  while ((await accountsOf(service, ADA_ID)).length > 3) await app.page.waitForTimeout(50);

  assert.deepEqual(
    said.map((text) => text.split('\n')[0]),
    ['This is your default account.', 'Remove bank account', 'Remove bank account'],
  );
  const accounts = await accountsOf(service, ADA_ID);
  assert.deepEqual(
    accounts.map(({ name, defaultAccount = false }) => [name, defaultAccount]),
    [
      ['Checking', false],
      ['Savings', false],
      ['Everyday Checking', true],
    ],
  );
});

journey('The only account of an autopay stays in the wallet', async ({ app, service }) => {
  const { said } = answerDialogs(app);
  await app.signIn(BEN_ID);
  await openAccounts(app);
  await app.press(/^Everyday/);
  await app.press('Remove account');
  while (said.length === 0) await app.page.waitForTimeout(50);
  assert.match(said[0] ?? '', /^This account is being used for Autopay\n/);
  assert.equal((await accountsOf(service, BEN_ID)).length, 1);
});
