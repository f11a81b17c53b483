import { journey } from '../lib/journey.ts';

journey(
  'The home feed leads to the car that was called, wherever the page of rides was left',
  async ({ app, page }) => {
    await app.signIn();
    await app.press('Nearby', 'tab');
    await app.press('Rides');
    await app.press('Call a car');
    await app.press(/Where to\?/);
    await app.fill('Destination', 'Hawley');
    await app.press(/^118 Hawley Avenue/);
    await app.press('Confirm pickup');
    await app.press(/^Book for \$/);
    await app.see('Ride requested');
    await app.press('Done');

    const car = page.getByTestId('category-sheet').getByText('118 Hawley Avenue').first();
    await app.scrollAway(car);
    await app.press('For you', 'tab');
    await app.press(/^(Ride requested|Driver)/);
    await app.seeInSight(car);
  },
);
