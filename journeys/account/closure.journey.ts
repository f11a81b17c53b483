import assert from 'node:assert/strict';
import { ADA_ID, BEN_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { openAccount } from './member.ts';

interface Account {
  closureRequestedAt?: string;
}

const SCHEDULED = '/payment/scheduled';
const RENT_REPORTING = '/rent-credit-reporting/enrollments';

journey('A member closes the account, and what still drew money stops', async ({ app, service }) => {
  const account = async (id: string) => (await service.world<Record<string, Account>>('account'))[id];

  await app.signIn(BEN_ID);
  await openAccount(app, 'Account details');
  await app.press(/^Close account/);

  // Ben reports no rent, so that step is passed over. Nobody knows of that or of his autopay while it can't be read.
  await service.refuse(RENT_REPORTING, { status: 500, code: 'INTERNAL_ERROR' });
  await service.refuse(SCHEDULED, { status: 500, code: 'INTERNAL_ERROR' });
  await app.press('Review what changes');
  await app.see(/^We couldn’t check your rent reporting/);
  await app.see('Check your rent reporting first');
  await app.press('Try again');
  await app.see(/^We couldn’t check your autopay/);
  await app.see('Continue without checking your autopay');
  await app.press('Try again');
  await app.see(/^Rent autopay to /);
  await app.press('Continue');
  await app.see('1,250');
  await app.goBack();
  await app.see('Autopay will stop');
  await app.goBack();
  await app.see('Close your account?');

  await app.press('Review what changes');
  await app.see(/^Rent autopay to /);
  await app.press('Keep my account');
  await app.see('Legal');
  await app.press('Back');
  await app.see('Personal information');
  await app.press('Account details');
  await app.press(/^Close account/);
  await app.press('Review what changes');
  await app.see(/^Rent autopay to /);
  await app.press('Continue');
  await app.see('1,250');
  await app.press('Continue');
  await app.see('Point transfers to partners');
  await app.press('Continue');
  await app.see('No unused benefits');
  await app.press('Continue');
  assert.equal(await app.find('Close my account').isDisabled(), true);
  assert.equal((await account(BEN_ID))?.closureRequestedAt, undefined, 'nothing ends before the last word');

  await app.press('I understand what I’ll lose and want to close my account', 'checkbox');
  await service.fault('/user/account/closure', { kind: 'lose-answer', status: 504 }, { method: 'POST' });
  await app.press('Close my account');
  await app.see(/^We couldn’t confirm that we got your request/);
  await app.press('Close my account');
  await app.see('Your account is being closed');
  assert.ok((await account(BEN_ID))?.closureRequestedAt);
  assert.equal((await account(ADA_ID))?.closureRequestedAt, undefined);

  await app.press('Log out');
  await app.see('Get rewarded for paying rent');
});
