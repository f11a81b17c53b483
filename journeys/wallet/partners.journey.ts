import assert from 'node:assert/strict';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import type { WalletFacts } from '../../local-service/subsystems/wallet/records.ts';
import { journey } from '../lib/journey.ts';

journey('Partners come and go: card scan, card on file, Venmo', async ({ app, service, page }) => {
  page.on('dialog', (dialog) => void dialog.dismiss());
  await app.signIn();

  await app.open('/wallet/add');
  await app.press('Scan card');
  await app.press('Allow');
  await app.press('Cancel');
  await app.see('Card scan was canceled');
  await app.press('Scan card');
  await app.press('Use this card');
  await app.press('Add card');
  await app.see('Enter the security code');
  assert.equal(await app.isSeen('Enter the card number'), false);
  await app.press('Scan card');
  await app.simulate('Scanner fails to start');
  await app.see('Card scan unavailable');
  await app.find('Scan card').waitFor({ state: 'hidden' });

  await app.open('/wallet/card/merchants');
  await app.press(/^Corner Cup/);
  await app.simulate('Merchant declines the card');
  await app.press(/^Corner Cup.*failed, try again/);
  await app.press('Update card');
  await app.find(/^Corner Cup.*, linked/).waitFor();
  const onFile = await service.world<{ statuses: Record<string, object> }>('card-on-file');
  assert.deepEqual(Object.values(onFile.statuses), [{ 11: 'linked' }]);

  await app.open('/wallet?deepLinkTabId=BankAccounts');
  await app.press('Connect Venmo');
  await app.see('Simulated');
  assert.equal(await app.isSeen('Connection fails'), false);
  await app.checkScreen('partner sheet');
  await app.simulate('Connection fails');
  await app.see('Venmo could not connect your account.');
  await app.press('Connect Venmo');
  await app.press('Agree');
  await app.see('Balance $212.50 • Backup: Bank 4321');
  // A new link that is given up leaves the old one as it was.
  await app.press(/^Venmo.*Connected/);
  await app.press('Relink');
  await app.press('Cancel');
  await app.reload();
  await app.see('Balance $212.50 • Backup: Bank 4321');
  await service.refuse('/venmo/linked-accounts', { status: 403, code: 'RELINK_REQUIRED' }, { method: 'GET' });
  await app.reload();
  await app.press(/^Venmo.*Relink required/);
  await app.press('Unlink');
  await app.press('Unlink Venmo');
  await app.see('Connect your Venmo account to Zelk');
  const facts = await service.world<Record<string, WalletFacts>>('wallet');
  assert.equal(facts[ADA_ID]?.venmo, undefined);
});
