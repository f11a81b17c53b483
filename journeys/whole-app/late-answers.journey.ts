import assert from 'node:assert/strict';
import { ADA_ID, DEV_ID, ELI_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';

interface Place {
  member: string;
  /** The way to the page. */
  presses: string[];
  /** What comes late, and what it puts above the button. */
  late: string;
  above: RegExp;
  button: RegExp;
  role?: 'radio';
}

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
  { member: ELI_ID, presses: ['Rent'], late: '/units', above: /^Is this your home\?/, button: /^Add your home/ },
];

journey('A button stays in its place when what stands above it comes late', async ({ app, page, service }) => {
  for (const { member, presses, late, above, button, role } of PLACES) {
    await service.hold(late, { times: 'always' });
    await app.signIn(member);
    for (const name of presses) await app.press(name, name === 'Rent' ? 'tab' : 'button');
    const control = app.find(button, role).first();
    const placeAtFirst = control.boundingBox();
    await page.waitForTimeout(1500);
    await service.clearFaults();
    await app.see(above);
    assert.equal((await placeAtFirst)?.y, (await control.boundingBox())?.y, `${button} moved.`);
  }
});
