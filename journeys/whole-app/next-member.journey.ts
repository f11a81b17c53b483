import assert from 'node:assert/strict';
import { BEN_ID, DEV_ID } from '../../local-service/subsystems/start/members.ts';
import { type JourneyTools, journey } from '../lib/journey.ts';
import { openedBy } from '../merchant/steps.ts';
import { scrollTo } from '../placements/steps.ts';
import { BEN, field, signOut, startSignIn } from '../sign-in/steps.ts';
import { readDevice } from './device.ts';
import { checkBalances, read } from './member.ts';

async function bookTable({ app, page }: JourneyTools) {
  await app.open('/merchant/sora-table');
  await app.press(/Claim to earn$/);
  await app.press('Claim offer');
  await app.press('Done');
  await app.press('Make a reservation');
  await app.press(/^Date/, 'combobox');
  await app.press('Tomorrow', 'option');
  await app.press(/^Time/, 'combobox');
  await app.press('7:00 PM', 'option');
  const partner = await page.context().newPage();
  await partner.goto(await openedBy(app, /^\d+:\d\d pm/));
  await partner.getByRole('button', { name: 'Reserve' }).click();
  await partner.getByText('Your table is booked').waitFor();
  await partner.close();
  await app.press('Close');
  await app.press('Nearby', 'tab');
  await scrollTo(app, 'Your bookings');
  await read(page, 'Your bookings Tomorrow');
}

async function payCheck({ app }: JourneyTools) {
  await app.press(/^Sora Table/);
  await app.press('Enter your table number');
  await app.fill('Table number', '7');
  await app.press('Connect');
  await app.press('See your check');
  await app.press(/^Points and credit/);
  await app.press('Pay with points', 'switch');
  await app.press('Enter points');
  await app.fill('Points to use', '2000');
  await app.press('Apply');
  await app.press(/^Pay \$/);
  await app.see('Thanks for dining at Sora Table');
  await app.press('Done');
}

async function buyRentCredit({ app }: JourneyTools) {
  await app.press(/^Zelk Points/);
  await app.press(/^Rent credit/);
  await app.press('Redeem 1,000 points');
  await app.press('Done');
}

async function redeemCash({ app }: JourneyTools) {
  await app.press(/^Zelk Points/);
  await app.press(/^Credits/, 'tab');
  await app.press('Redeem: $10 Walgreens credit');
  await app.press('Redeem $10.00');
  await app.see('Successfully redeemed!');
  await app.press('Back');
}

/** His name, his contact details, his address and the destination that he picked last. */
const OF_DEV = /Raman|dev@|3475550163|Mill Street|Île-de-France/g;

/** Leaves traces of its own: the last picks, the last search. */
async function lookAround({ app, page }: JourneyTools) {
  await app.press('Travel', 'tab');
  await app.press('Hotels', 'tab');
  await app.press('Search hotels');
  await app.press(/^Where to/);
  await page.getByRole('searchbox').filter({ visible: true }).pressSequentially('par', { delay: 40 });
  await app.press(/^Paris Île-de-France/);
  await app.press('For you', 'tab');
}

journey(
  'A member dines and spends points and cash, every balance agrees, and the next member finds nothing of them',
  async (tools) => {
    const { app, page } = tools;
    await app.signIn(DEV_ID);
    for (const step of [bookTable, payCheck, buyRentCredit, redeemCash, lookAround]) {
      await step(tools);
      await checkBalances(tools, DEV_ID);
    }

    await signOut(app);
    const traces = Object.entries(await readDevice(page)).flatMap(([place, text]) =>
      [...text.matchAll(OF_DEV)].map(({ index }) => `${place}: ${text.slice(Math.max(0, index - 60), index + 60)}`),
    );
    assert.deepEqual(traces, []);

    await startSignIn(app);
    await app.press('Use my password');
    await field(app, 'Email').fill(BEN.email);
    await field(app, 'Password').fill(BEN.password);
    await app.press('Sign in');
    await app.see('Hello, Ben');
    await app.find(/^User profile [\d,]+ points$/).waitFor();
    await checkBalances(tools, BEN_ID);
  },
  { seconds: 240 },
);
