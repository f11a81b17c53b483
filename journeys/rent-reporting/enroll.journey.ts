/*
 * Enrolls two members in rent reporting, one whose lease details are already known and one who
 * uploads a lease. The first journey also edits and cancels the enrollment, and the second
 * corrects what was read from the file. Answers to enrolling, cancelling and reading the lease are
 * lost on purpose. The service's stored enrollments settle what really happened.
 */
import assert from 'node:assert/strict';
import type { Enrollment } from '../../local-service/subsystems/rent-reporting/world.ts';
import { BEN_ID, DEV_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';

type Reporting = Record<string, { enrollments: Enrollment[] }>;

const ENROLLMENTS = '/rent-credit-reporting/enrollments';
const EXTRACTOR = '/rent-credit-reporting/lease/extractor';

journey('A member in the network enrolls, sees the score and cancels', async ({ app, service }) => {
  // Reads the service's state anew on each call, so it can be used before and after a change.
  const enrollments = async () => (await service.world<Reporting>('rent-reporting'))[BEN_ID]?.enrollments;
  await app.signIn(BEN_ID);
  // A link arrives before the home is loaded.
  await app.open('/rent-reporting/enroll');
  await app.see('Set up rent reporting');
  await app.open('/rent');
  await app.press(/^Credit Boost/);
  await app.see('+24 estimated');
  await app.press('Enroll now');
  await app.press('Set up rent reporting');
  await app.see('Check the box to continue');
  // Without the box checked, the press must stop in the form and send nothing.
  assert.equal((await service.requests('POST', ENROLLMENTS)).length, 0);

  await app.press(/^These details are correct/, 'checkbox');
  await service.fault(ENROLLMENTS, { kind: 'lose-answer', status: 504 }, { method: 'POST' });
  await app.press('Set up rent reporting');
  // The enrollment is found although its response was lost.
  await app.see('You’re enrolled in rent reporting');
  // Exactly one enrollment shows that the lost answer didn't lead to a second.
  assert.equal((await enrollments())?.length, 1);

  await app.press('See your Credit Boost');
  await app.see('Your score over time');
  await app.press('See full score range');
  await app.see('Score ranges');
  await app.press('Close');
  await app.seeNoMore('Score ranges');
  await app.press('Close');
  await app.press('Done');

  await app.press(/^Credit Boost/);
  await app.press(/^12 Harbor Lane/);
  await app.press('Edit');
  await app.fill('Monthly rent', '1700');
  await app.press('Save');
  await app.see('Lease details saved');
  assert.equal((await enrollments())?.[0]?.lease.monthlyRent, 1700);
  await app.press('Remove enrollment');
  await app.see(/there will be no impact to your credit report/);
  // The cancellation takes effect although its answer is lost, and the member must land on the
  // offer to enroll again.
  await service.fault(`${ENROLLMENTS}/:id`, { kind: 'lose-answer', status: 504 }, { method: 'DELETE' });
  await app.press('Cancel enrollment');
  await app.press(/^Credit Boost/);
  await app.see('Build credit by paying rent');
  assert.deepEqual(await enrollments(), []);
});

journey('A member outside the network uploads a lease, corrects it and enrolls', async ({ app, page, service }) => {
  async function upload(content: string) {
    // The wait is created before the press and awaited after it, so the file chooser can't be
    // missed.
    const choosing = page.waitForEvent('filechooser');
    await app.press('Upload lease');
    await (await choosing).setFiles({ name: 'lease.pdf', mimeType: 'application/pdf', buffer: Buffer.from(content) });
  }
  await app.signIn(DEV_ID);
  await app.open('/rent');
  await app.press(/^Credit Boost/);
  await app.press('Enroll now');

  // The first upload is turned away in the browser with a 403. The lease reader must then not be
  // called, since there is no file to read.
  await page.route('**/uploads/*', (route) => route.fulfill({ status: 403 }), { times: 1 });
  await upload('%PDF-1.7');
  await app.see('We couldn’t upload your lease. Please try again.');
  assert.equal((await service.requests('POST', EXTRACTOR)).length, 0);
  await upload('not a lease');
  await app.see(/^We couldn’t read your lease/);
  // The file is read but the answer is lost, so the member checks again instead of uploading it a
  // second time.
  await service.fault(EXTRACTOR, { kind: 'lose-answer', status: 504 });
  await upload('%PDF-1.7');
  await app.press('Check again');
  await app.see('$1,850.00');
  await app.goBack();
  await upload('%PDF-1.7');
  await app.see('$1,850.00');

  await app.press('Edit');
  // 01012020 is the first of January 2020, a past date, so saving is refused until the box for no
  // end date is checked.
  await app.fill('Lease end date', '01012020');
  await app.fill('Monthly rent', '19000');
  await app.press('Save');
  await app.see('Lease end date must be in the future');
  await app.press('My lease has no end date', 'checkbox');
  await app.press('Save');
  // The date no longer stands in the way, and saving now asks about the rent: 19000 was typed
  // where the lease gave 1,850.00.
  await app.press('Change amount');
  await app.fill('Monthly rent', '1,900.50');
  await app.press('Save');
  await app.see('$1,900.50');
  await app.press(/^Report past payments/, 'switch');
  // A look at the common questions keeps the lease and what was corrected.
  await app.goBack();
  await app.see('Upload your lease');
  await app.goBack();
  await app.press('Enroll now');
  await app.see('$1,900.50');
  await app.press('Confirm and enroll');
  await app.see('You’re enrolled in rent reporting');

  // If nothing was enrolled, the empty list leaves this undefined and the check on the network
  // fails.
  const [enrollment] = (await service.world<Reporting>('rent-reporting'))[DEV_ID]?.enrollments ?? [];
  assert.equal(enrollment?.network, 'OON');
  const { monthlyRent, leaseEndDate, enrollInPastPaymentHistory } = enrollment.lease;
  // The stored lease must hold the corrections: "1,900.50" as the number 1900.5, no end date, and
  // past payments switched on.
  assert.deepEqual([monthlyRent, leaseEndDate, enrollInPastPaymentHistory], [1900.5, undefined, true]);
});
