import assert from 'node:assert/strict';
import { DAY_MS } from '../../core/src/services/time/durations.ts';
import type { MemberHomes } from '../../local-service/subsystems/residence/homes.ts';
import { BEN_ID, DEV_ID } from '../../local-service/subsystems/start/members.ts';
import { type JourneyTools, journey } from '../lib/journey.ts';

const DEV = { zipCode: '11201', dateOfBirth: '1996-01-29' };

/** Presses the button that opens the website, twice in a row, and fills in its form. */
async function claim({ app, page }: JourneyTools, button: string, { zipCode, dateOfBirth }: typeof DEV) {
  const opening = page.waitForEvent('popup');
  await app.find(button).evaluate((control: HTMLElement) => {
    control.click();
    control.click();
  });
  const site = await opening;
  await site.getByLabel('Property ZIP code').fill(zipCode);
  await site.getByLabel('Date of birth').fill(dateOfBirth);
  await site.getByRole('button', { name: 'Verify my loan' }).click({ noWaitAfter: true });
  await app.arriveAt('/rent');
}

async function startAddingHome({ app }: JourneyTools) {
  await app.open('/rent');
  await app.press(/^Your home/);
  await app.press('Add a home');
}

async function addHome(tools: JourneyTools, unit: string) {
  const { app } = tools;
  await startAddingHome(tools);
  await app.fill('Address', '71 Linden');
  await app.press(/^71 Linden Place/);
  if (unit) await app.fill('Unit number', unit);
  await app.press(unit ? 'Continue' : "I don't have a unit number");
  await app.press('Confirm home');
  await app.press('Switch home');
  await app.find('Add my landlord').waitFor();
  await app.open('/rent');
}

journey('A member claims the loan found at a home and removes the duplicates, one at the second try', async (tools) => {
  const { app, page, service } = tools;
  const homes = async () => (await service.world<Record<string, MemberHomes>>('homes'))[DEV_ID]?.connected ?? [];
  await app.signIn(DEV_ID);
  await app.open('/rent');
  await app.see('163 Mill Street');
  const homesBefore = (await homes()).map(({ uuid }) => uuid);
  await addHome(tools, '1');
  await app.see('We found a loan for 71 Linden Place');
  await app.press('This isn’t my loan');
  await addHome(tools, '2');
  await app.see('Your home · Unit 2');
  await startAddingHome(tools);
  await app.press(/^Mortgage with UWM/);
  await app.see(/^Great news!/);
  await claim(tools, 'Connect my loan', DEV);
  assert.equal((await service.requests('POST', '/web-sessions')).length, 1);

  await app.see('Your loan was added successfully.');
  const second = (await homes()).find(({ name }) => name === '2');
  await service.refuse(`/unit/${second?.uuid}/connection`, { status: 409, code: 'NOT_NOW' });
  const alert = page.waitForEvent('dialog').then(async (dialog) => {
    await dialog.accept();
    return dialog.message();
  });
  await app.press('Remove duplicate connection');
  assert.match(await alert, /Unable to remove connection/);
  await app.seeNoMore('71 Linden Place, 1, Brooklyn, NY 11201');
  await app.see('71 Linden Place, 2, Brooklyn, NY 11201');
  await app.press('Remove duplicate connection');
  await app.seeNoMore('Your loan was added successfully.');
  await app.find('Mortgage', 'radio').waitFor();
  assert.equal((await homes()).at(-1)?.isMortgage, true);
  assert.deepEqual((await homes()).map(({ uuid }) => uuid).slice(0, -1), homesBefore);
});

journey('A claim with wrong details can be tried again, and one that is too early says when', async (tools) => {
  const { app, service } = tools;
  await app.signIn(BEN_ID);
  await startAddingHome(tools);
  await app.press(/^Mortgage with UWM/);
  await app.press('This isn’t my loan');
  await app.see('Access your loan to pay and earn rewards on your mortgage');
  await claim(tools, 'Access your loan', DEV);
  await app.see('We couldn’t verify your loan');
  await claim(tools, 'Try again', { ...DEV, dateOfBirth: '1987-11-02' });
  await app.see(/^Your UWM loan will be accessible on \w+ \d+, \d{4}\.$/);

  await service.refuse('/mortgage/claims/status', { status: 400, code: 'UNAVAILABLE' });
  await app.reload();
  await app.press('Dismiss');
  await app.reload();
  await app.see('Balance due');
  assert.equal(await app.isSeen(/will be accessible/), false);
});

journey('An invited borrower signs in with the servicer, and an unused duplicate home is removed', async (tools) => {
  const { app, page, service } = tools;
  await app.open('/mortgage/invite/UWM-4K7Q2M');
  await app.see('For your loan at 71 Linden Place');
  await app.signIn(DEV_ID);
  await addHome(tools, '');
  await app.press('This isn’t my loan');
  await app.press(/^Your home/);
  await app.press(/^163 Mill Street/);
  await app.seeNoMore('Add a home');
  await startAddingHome(tools);
  await app.press(/^Mortgage with UWM/);
  await app.press('This isn’t my loan');

  async function signInAs(email: string) {
    const opening = page.waitForEvent('popup');
    await app.press(/^Already have a UWM login/);
    const site = await opening;
    await site.getByLabel('Email').fill(email);
    await site.getByRole('button', { name: 'Sign in and connect' }).click({ noWaitAfter: true });
  }
  await signInAs('ben@zelk.test');
  await app.see('We couldn’t verify your loan');
  await signInAs('dev@zelk.test');
  await app.see("We've removed your duplicate connection");
  await app.press('Got it');
  await app.find('Make a payment').waitFor();
  assert.deepEqual(await service.world('mortgage.signIns'), { codes: {}, tokens: {} });

  await app.open('/mortgage/invite/UWM-4K7Q2M');
  await app.see('This invitation is no longer valid');
});

journey(
  'Three failed claims pause access, also where the next day has already begun',
  async (tools) => {
    const { app, service } = tools;
    // On the device the pause has long run out.
    await service.setClock(new Date(Date.now() - 3 * DAY_MS));
    await app.signIn(DEV_ID);
    await app.open('/mortgage/invite/UWM-4K7Q2M');
    for (const button of ['Access your loan', 'Try again', 'Try again']) {
      await claim(tools, button, { ...DEV, zipCode: '10001' });
    }
    await app.see('We’ve paused access to keep your loan safe');
    await addHome(tools, '1');
    await app.see('We’ve paused access to keep your loan safe');
    // No claim can start now, so the loan found at this home isn't even looked up.
    assert.deepEqual(await service.requests('GET', '/mortgage/contact-match'), []);
    await service.setClock(new Date());
    await app.reload();
    await app.find('Try again').waitFor();
  },
  { phone: { timezoneId: 'Asia/Tokyo' } },
);
