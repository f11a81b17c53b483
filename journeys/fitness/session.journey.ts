import assert from 'node:assert/strict';
import type { ClassBooking } from '../../local-service/subsystems/fitness/class-bookings.ts';
import { journey } from '../lib/journey.ts';

journey(
  'With its flag on, a class is booked in the checkout that the service draws',
  async ({ app, page, service }) => {
    await page.request.put(`${app.url}/-/flags/api/admin/flags/fitness.checkout-session`, { data: { enabled: true } });
    await app.signIn();
    await app.open('/fitness/classes');
    await app.press(/^(Sun|Mon|Tue|Wed|Thu|Fri|Sat) /);
    await app.press('Yoga');
    const classes = page.getByTestId(/^class-(?!equinox)/);
    const book = () =>
      classes
        .getByRole('button', { name: /^Book / })
        .first()
        .click();
    await service.refuse('/fitness/checkout-sessions', { status: 409, code: 'CLASS_FULL' }, { method: 'POST' });
    await book();
    await app.see('This class is full');
    await app.find('Browse classes').waitFor();
    await app.press('Close');
    await book();
    await app.press(/^Pay \$/);
    await app.press('Done');
    await app.see('You’re booked');
    const bookings = await service.world<ClassBooking[]>('class-bookings');
    assert.equal(bookings.length, 1);
    assert.equal((await service.requests('POST', '/fitness/checkout-sessions')).length, 2);

    await app.press('Done');
    await app.open('/fitness/bookings');
    await page.getByTestId(`class-${bookings[0]?.zelkClassId}`).waitFor();
    await app.checkScreen('the upcoming bookings');
    await app.open('/neighborhood/categories/FITNESS.CATEGORY');
    await page.getByTestId(`booking-${bookings[0]?.id}`).waitFor();
    await app.checkScreen('the fitness category with a booking');
  },
);
