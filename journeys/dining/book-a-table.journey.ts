import assert from 'node:assert/strict';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { openedBy } from '../merchant/steps.ts';
import { scrollTo } from '../placements/steps.ts';
import { comeBack } from '../whole-app/member.ts';

interface Dining {
  visits: { memberId: string; merchantId: string; partySize: number; startedMinutesAgo: number }[];
}

journey(
  'A table is found in another time zone, booked with the partner, and listed in Nearby',
  async ({ app, service, page }) => {
    await app.signIn();
    await app.open('/neighborhood/categories/DINING.CATEGORY');
    await app.press(/^Find a table/);
    await app.press('Cuisine');
    await app.press('Spanish');
    await app.checkScreen('the cuisines');
    await app.press('Apply');
    await app.see('No restaurants found');
    await app.press('Reset search');
    await app.see(/points$/);

    await app.press(/^2 guests/);
    await app.press('4', 'radio');
    await app.checkScreen('the party');
    await app.press('Search');
    await app.see(/^4 guests$/);
    await app.fill('Search restaurants', 'osteria');
    await app.press(/^.*Osteria Lina/);

    await app.see('Book a table');
    await app.press(/^Date/, 'combobox');
    // Late in Los Angeles, the restaurant’s tomorrow is called by its date.
    const day = await app.find(/./, 'option').nth(1).innerText();
    await app.press(day.trim(), 'option');
    // The other tab doesn't forget what was chosen on this one.
    await app.press('About', 'tab');
    await app.press('Overview', 'tab');
    assert.match((await app.find(/^Date/, 'combobox').textContent()) ?? '', new RegExp(day.trim()));
    // Late in the evening the search asks for an hour at which the restaurant is closed.
    await app.press(/^Time/, 'combobox');
    await app.press('7:00 PM', 'option');
    const slot = app.find(/^\d+:\d\d pm/).first();
    const time = /^\S+/.exec((await slot.textContent()) ?? '')?.[0] ?? '';
    const url = await openedBy(app, new RegExp(`^${time} pm`));

    const partner = await page.context().newPage();
    await partner.goto(url);
    await partner.getByRole('heading', { name: 'Table for 4' }).waitFor();
    await partner.getByText(`at ${time} PM`).waitFor();
    await partner.getByRole('button', { name: 'Reserve' }).click();
    await partner.getByText('Your table is booked').waitFor();
    await partner.close();
    await comeBack(page);
    // Right where the member has chosen it.
    await app.see(/^Your upcoming reservation: .*4 guests$/);
    const { visits } = await service.world<Dining>('dining');
    const booked = visits.filter(({ memberId, startedMinutesAgo }) => memberId === ADA_ID && startedMinutesAgo < 0);
    assert.deepEqual(
      booked.map(({ merchantId, partySize }) => [merchantId, partySize]),
      [['osteria-lina', 4]],
    );

    for (const tab of ['/home', '/neighborhood']) {
      await app.open(tab);
      await scrollTo(app, 'Your bookings');
      await app.see(new RegExp(`${time}\\sPM · 4 guests`));
    }
  },
  { phone: { timezoneId: 'America/Los_Angeles' } },
);

journey(
  'A member far away sees tables on the restaurant’s clock, and turns on dining rewards',
  async ({ app, page }) => {
    await app.signIn();
    await app.open('/merchant/sora-table');
    await app.see('Ready to dine at Sora Table?');
    const slot = app.find(/^\d+:\d\d pm/).first();
    const [, hour, minute] = /^(\d+):(\d\d)/.exec((await slot.textContent()) ?? '') ?? [];
    const url = new URL(await openedBy(app, new RegExp(`^${hour}:${minute} pm`)));
    assert.match(url.searchParams.get('sd') ?? '', new RegExp(`T${Number(hour) + 12}:${minute}:00-0[45]:00$`));
    const partner = await page.context().newPage();
    await partner.goto(url.href);
    await partner.getByRole('button', { name: 'Reserve' }).click();
    await partner.getByText('Your table is booked').waitFor();
    await partner.close();
    await app.reload();
    await app.see('Your upcoming reservation');
    await app.see(new RegExp(`${hour}:${minute}\\sPM · 2 guests`));

    await app.see('Zelk Wallet');
    assert.equal(await app.isSeen('Earning rewards'), false);
    await app.press('Dining rewards', 'switch');
    await app.see('Earning rewards');
    await app.find('Dining rewards', 'switch').waitFor({ state: 'hidden' });
  },
  { phone: { timezoneId: 'Asia/Tokyo' } },
);
