/*
 * Links a store's receipts through a sign-in that fails at first, then unlinks the store again.
 * Both the start of the session and the unlinking are refused once, and the same button must then
 * work. The sum to reimburse is noted before linking, because its change is the sign that
 * purchases were added.
 */
import assert from 'node:assert/strict';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { healthOf } from './steps.ts';

const UNLINK = '/knot-receipt/accounts/:accountId/unlink';

journey('A store’s receipts are linked, add eligible purchases, and are unlinked again', async ({ app, service }) => {
  await app.signIn();
  await app.open('/wallet?cardType=hsa-fsa');
  // The sum is that of the $30.48 and $25.28 purchases which the other pharmacy journeys
  // reimburse.
  await app.see('$55.76 to reimburse');
  await app.press('Link an account');
  await app.press('Lina’s Pantry', 'radio');
  await app.checkScreen('the stores');
  await service.refuse('/knot-receipt/sessions', { status: 409, code: 'NOT_NOW' }, { method: 'POST' });
  await app.press('Continue with Knot');
  await app.find('Where do you shop?', 'dialog').getByText('We couldn’t reach Lina’s Pantry').waitFor();
  await app.press('Continue with Knot');
  await app.simulate('Store sign-in fails');
  await app.press('Reconnect Lina’s Pantry');
  await app.press('Share receipts');
  await app.see('Lina’s Pantry linked');
  await app.seeNoMore('$55.76 to reimburse');

  await app.press('Unlink Lina’s Pantry');
  await service.refuse(UNLINK, { status: 500, code: 'INTERNAL_ERROR' });
  await app.press('Unlink account');
  await app.find('Unlink this account?', 'dialog').getByText("Couldn't unlink Lina’s Pantry. Try again.").waitFor();
  await app.press('Unlink account');
  await app.see('Lina’s Pantry unlinked');
  await app.see('Link your store accounts');
  // Unlinking must remove the store's entry altogether, leaving an empty object.
  assert.deepEqual((await healthOf(service, ADA_ID)).receiptAccounts, {});
});
