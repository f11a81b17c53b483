import assert from 'node:assert/strict';
import { ADA_ID, BEN_ID, CORA_ID, DEV_ID, ELI_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';

interface Place {
  member: string;
  /** Where the way to the page starts, if not at home. */
  path?: string;
  /** The way to the page. */
  presses: string[];
  /** What comes late, and what it puts above the button. */
  late: string;
  above: RegExp;
  button: RegExp;
  role?: 'radio';
}

const TABS = ['Rent', 'Wallet'];

const PLACES: Place[] = [
  { member: ADA_ID, presses: [], late: '/pos/visits', above: /^At your table/, button: /^Link a card/ },
  {
    member: ADA_ID,
    presses: ['Rent', 'Pay rent'],
    late: '/v1/checkout/zelk-cash',
    above: /of your Zelk Cash/,
    button: /^Debit/,
    role: 'radio',
  },
  {
    member: DEV_ID,
    presses: ['Rent'],
    late: '/invoices',
    above: /^You have \$205.00 to settle/,
    button: /^Make a payment/,
  },
  {
    member: DEV_ID,
    presses: ['Rent'],
    late: '/unit/:unitUuid/checkout-settings',
    above: /^Autopay for check/,
    button: /^See all/,
  },
  { member: ADA_ID, presses: ['Rent'], late: '/bnpl/eligibility', above: /^Split your rent/, button: /^Pay rent/ },
  {
    member: CORA_ID,
    presses: ['Rent'],
    late: '/mortgage/loans/:loanId/payments',
    above: /^Next payment/,
    button: /^My loan/,
  },
  {
    member: ADA_ID,
    path: '/my-home/amenities',
    presses: [],
    late: '/property/:propertyUuid/amenity-bookings',
    above: /^My Reservations/,
    button: /^Rooftop terrace/,
  },
  {
    member: BEN_ID,
    presses: ['Rent'],
    late: '/payment/autopay',
    above: /autopay (isn’t|pays|runs)/i,
    button: /^Pay rent/,
  },
  {
    member: CORA_ID,
    presses: ['Wallet'],
    late: '/zelk-card/cards/:cardId/user-actions',
    above: /^Finish setting up your card/,
    button: /^Freeze$/,
  },
  {
    member: ADA_ID,
    presses: ['Wallet'],
    late: '/marketplace/screens/:screenId/placements',
    above: /^Get more from your card/,
    button: /^Get a statement credit/,
  },
  {
    member: ADA_ID,
    path: '/support',
    presses: [],
    late: '/public/customer-service/hours',
    above: /^(Online|Open from)/,
    button: /^Send a request/,
  },
  { member: ELI_ID, presses: ['Rent'], late: '/units', above: /^Is this your home\?/, button: /^Add your home$/ },
];

journey('A button stays in its place when what stands above it comes late', async ({ app, page, service }) => {
  for (const { member, path, presses, late, above, button, role } of PLACES) {
    await service.hold(late, { times: 'always' });
    await app.signIn(member);
    if (path) await app.open(path);
    for (const name of presses) await app.press(name, TABS.includes(name) ? 'tab' : 'button');
    const control = app.find(button, role).first();
    const placeAtFirst = control.boundingBox();
    await page.waitForTimeout(1500);
    await service.clearFaults();
    await app.see(above);
    const movedBy = Math.abs(((await placeAtFirst)?.y ?? 0) - ((await control.boundingBox())?.y ?? 0));
    // Placeholders are about as tall as the texts that follow. A press still meets the button.
    assert.ok(movedBy < 16, `${button} moved by ${movedBy}.`);
  }
});

journey('The arrow to the next month stays under the pointer', async ({ app, page }) => {
  await app.signIn();
  await app.press('Travel', 'tab');
  await app.press(/^Depart/);
  const next = app.find('Next month');
  const months: (string | null)[] = [];
  const heights = new Set<number | undefined>();
  // Within a year, months take four, five and six rows.
  for (let month = 0; month < 6; month++) {
    months.push(await page.getByText(/^[A-Z][a-z]+ 20\d\d$/).textContent());
    heights.add((await next.boundingBox())?.y);
    await next.click();
  }
  assert.equal(new Set(months).size, 6);
  assert.equal(heights.size, 1);
});
