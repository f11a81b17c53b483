/*
 * Follows the buttons on listing rows to where they lead: a reservation partner, a checkout, the
 * concierge or the place's own page. findRow narrows the open listing to one place and returns its
 * row, so a category must be opened before it is called. Bookings are made on the partner's page
 * and then looked up in the service's dining records.
 */
import assert from 'node:assert/strict';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import type { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';

interface Dining {
  visits: { memberId: string; merchantId: string; startedMinutesAgo: number }[];
}

/**
 * Fits the end of a label such as "7:30 PM". The \s also accepts the narrow no-break space that
 * some browsers put before PM.
 */
const TIME = /\d:\d\d\s[AP]M$/;

/** Narrows the open listing to one place through its search field. */
async function findRow(app: App, name: string, id: string) {
  // Searching alone may leave similar names, so the place is picked by its exact name. The
  // returned locator is looked up anew on each use and still works after going back.
  await app.page.getByRole('searchbox').fill(name);
  await app.page
    .getByRole('group', { name: 'Places' })
    .getByRole('button')
    .filter({ has: app.page.getByText(name, { exact: true }) })
    .click();
  return app.page.getByTestId(`result-${id}`);
}

journey('A restaurant’s row leads to a table at the reservation partner', async ({ app, page, service }) => {
  await app.signIn();
  await app.open('/neighborhood/categories/DINING.CATEGORY');

  // TIME is repeated by reference, because the loop compares it with === to tell slots with a time
  // from a plain availability button.
  for (const [name, id, partner, button] of [
    ['Osteria Lina', 'osteria-lina', 'OpenTable', TIME],
    ['Sora Table', 'sora-table', 'SevenRooms', TIME],
    ['Chez Odile', 'chez-odile', 'Resy', /^View availability$/],
  ] as const) {
    const slot = (await findRow(app, name, id)).getByRole('button', { name: button }).last();
    // Special spaces become plain ones here and in the partner's text, otherwise the two times
    // might differ only in a space.
    const label = (await slot.innerText()).replace(/\s/g, ' ');
    // The wait and the click start together, so the new page can't open unnoticed.
    const [booking] = await Promise.all([page.context().waitForEvent('page'), slot.click()]);
    const text = (await booking.locator('body').innerText()).replace(/\s+/g, ' ');
    // Line breaks were collapsed above, which lets .* reach from the partner's name to the place.
    assert.match(text, new RegExp(`${partner}.*Reserve at ${name}`));
    // A chosen time must arrive at the partner along with a table for 2. Without one, the time is
    // picked on the partner's page.
    if (button === TIME) assert.match(text, new RegExp(`Table for 2 .* ${label}`));
    else await booking.getByRole('button', { name: TIME }).first().click();
    await booking.getByRole('button', { name: 'Reserve' }).click();
    await booking.getByText('Your table is booked').waitFor();
    await booking.close();
  }
  const { visits } = await service.world<Dining>('dining');
  // A negative number of minutes ago lies in the future, which sets the new bookings apart from
  // past visits.
  const booked = visits.filter(({ memberId, startedMinutesAgo }) => memberId === ADA_ID && startedMinutesAgo < 0);
  assert.deepEqual(
    booked.map(({ merchantId }) => merchantId),
    ['osteria-lina', 'sora-table', 'chez-odile'],
  );
  await app.checkScreen('a restaurant’s row');
});

journey('A studio’s class time leads to the class’s checkout', async ({ app }) => {
  await app.signIn();
  await app.open('/neighborhood/categories/FITNESS.CATEGORY');
  const row = await findRow(app, 'Form Pilates', 'form-pilates');
  await row.getByRole('button', { name: TIME }).last().click();
  await app.see('Review and book');
});

journey('A large party’s tables are pending until the restaurants answer', async ({ app, page, service }) => {
  await app.signIn();
  await app.open('/neighborhood/categories/DINING.CATEGORY');
  await page.getByRole('searchbox').fill('italian for 8');
  await page.getByRole('searchbox').press('Enter');
  const row = page.getByTestId('result-osteria-lina');
  await row.getByText('Checking for tables…').waitFor();

  // One minute on the service's clock is enough for the pending tables to be settled, but the row
  // changes after a refresh.
  await service.setClock(new Date((await service.now()).getTime() + 60_000));
  await app.press('Refresh');
  await row.getByRole('button', { name: 'Ask', exact: true }).waitFor();
  // With nothing left to wait for, the refresh button has to go away.
  await app.find('Refresh').waitFor({ state: 'hidden' });
});

journey('A row hands its studio to the concierge, and a club without times leads to its page', async ({ app }) => {
  await app.signIn();
  await app.open('/neighborhood/categories/FITNESS.CATEGORY');
  const row = await findRow(app, 'Equinox', 'equinox');
  await row.getByRole('button', { name: 'Ask', exact: true }).click();
  await app.see('What do I earn here?');
  await app.goBack();
  await row.getByRole('button', { name: 'View club' }).click();
  await app.page.waitForURL(/\/merchant\/.*equinox/);

  // A restaurant whose tables only its partner knows takes reservations all the same.
  await app.open('/neighborhood/categories/DINING.CATEGORY');
  const restaurant = await findRow(app, 'Chez Odile', 'chez-odile');
  await restaurant.getByRole('button', { name: 'Ask', exact: true }).click();
  await app.see('Book a table for two');
});
