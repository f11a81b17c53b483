import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { readRides } from './steps.ts';

journey(
  'A ride keeps to the hours of its offer, and costs the full price for a diner who would rather leave right away',
  async ({ app, service, page }) => {
    // Noon in New York: in the evening the offer has begun.
    await service.setClock(new Date((await service.now()).setUTCHours(17, 0, 0, 0)));
    await app.open('/guest-checkout/chez-odile?checkNumber=3305');
    await app.press('View check');
    await app.press('Get a ride');
    // The offer is for the late evening alone.
    await app.see(/, 9:00\sPM$/);
    await app.press(/Where to\?/);
    await app.fill('Destination', 'Sora');
    await app.press(/^Sora Table/);
    await app.press('Confirm pickup');
    await app.see('Choose your car');
    await app.fill('First name', 'Noor');
    await app.fill('Last name', 'Haddad');
    await app.fill('Phone number', '(212) 555-0177');
    await app.checkScreen('the planned ride');
    await app.press('Call ride');
    await app.see('To Sora Table');

    await app.press('Edit ride');
    await app.press(/Sora Table/);
    await app.fill('Destination', 'Osteria');
    await app.press(/^Osteria Lina/);
    await app.press('Confirm pickup');
    await app.press('Ride now');
    await app.seeNoMore('$15 off your ride');
    await app.press('Update ride');
    await app.see(/^Car will arrive/);
    while (!(await readRides(service)).rides[0]?.canceledBy) await page.waitForTimeout(50);
    const { rides } = await readRides(service);
    assert.deepEqual(
      rides.map(({ canceledBy, offerCode, quote, priceCents }) => [
        canceledBy,
        offerCode,
        new Date(quote.pickupTimeMs ?? 0).getUTCMinutes(),
        priceCents < quote.priceCents,
      ]),
      [
        ['passenger', 'diners-chez-odile', 0, true],
        [undefined, undefined, 0, false],
      ],
    );
  },
  { seconds: 240 },
);
