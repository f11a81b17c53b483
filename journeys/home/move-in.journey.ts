import assert from 'node:assert/strict';
import type { StoredBooking } from '../../local-service/subsystems/amenities/routes.ts';
import { ELI_ID } from '../../local-service/subsystems/start/members.ts';
import type { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';
import { chooseAddress, chooseFiles, collectAlerts } from './steps.ts';

const POLICY = { name: 'policy.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') };

async function startChecklist(app: App) {
  await app.signIn(ELI_ID);
  await app.press(/^Add your home/);
  await chooseAddress(app, '48 Alder Court');
  await app.fill('Unit number', '2C');
  await app.press('Continue');
  await app.press('Confirm home');
  await app.press('Done');
  await app.press('My Home', 'radio');
  await app.press('Start your checklist');
}

journey('A new resident fills in the move-in forms and goes on to pay', async ({ app, service }) => {
  const alerts = collectAlerts(app);
  await startChecklist(app);
  await app.press(/^Add renters insurance/);
  await app.fill('Insurance company', 'Harbor Mutual');
  await service.refuse('/uploads/:id', { status: 403, code: 'SIGNATURE_EXPIRED' }, { method: 'PUT' });
  await chooseFiles(app, 'Add file', [POLICY]);
  await app.see('We couldn’t upload 1 file.');
  assert.ok(await app.find('Submit').isDisabled());
  await chooseFiles(app, 'Add file', [POLICY]);
  await app.press('Submit');
  await app.press(/^Add renters insurance.*Pending approval/);
  await app.press('Remove policy.pdf');
  await app.seeNoMore('policy.pdf');
  assert.match(alerts.join(), /Are you sure you want to delete this file\?/);
  assert.ok(await app.find('Submit').isDisabled());
  await app.press('Close');

  await app.press(/^Review the house rules/);
  await app.press(/^Are you bringing a pet/);
  await app.press('A cat', 'radio');
  await app.press('I agree to the house rules', 'checkbox');
  await app.press('Submit');
  await app.see('1 of 3 required tasks done');

  await app.goBack();
  await app.press(/^Pay move-in charges/);
  await app.see('$1,795.00');
  await app.press('Pay now');
  await app.see('Pay with');
  await app.see('$1,795');
});

journey('Rescheduling keeps the old reservation until the new one is made', async ({ app, page, service }) => {
  const statuses = async () =>
    (await service.world<StoredBooking[]>('amenity-bookings'))
      .filter(({ memberId }) => memberId === ELI_ID)
      .map(({ status }) => status);
  await startChecklist(app);
  await app.press(/^Reserve the freight elevator/);
  await app.press('Choose a time');
  await app.press('Continue');
  await app.press('Complete booking');
  await app.press('Done');
  await app.press(/^Reserve the freight elevator.*Done/);
  await app.press('Reschedule');
  // The longer booking overlaps the one it replaces.
  await page.getByText('2 hrs').click();
  await app.press('Continue');
  assert.deepEqual(await statuses(), ['PENDING']);

  await service.refuse('/amenity-bookings/:id/cancel', { status: 422, code: 'UNAVAILABLE', retry: true });
  await app.press('Complete booking');
  await app.see('Unable to cancel your current booking. Please try again.');
  await Promise.all([page.waitForResponse(/\/cancel$/), app.press('Try again')]);
  await app.press('Done');
  await app.press(/^Reserve the freight elevator.*Done/);
  await app.see(/8:00\sAM – 10:00\sAM/);
  assert.deepEqual(await statuses(), ['CANCELLED', 'PENDING']);
});
