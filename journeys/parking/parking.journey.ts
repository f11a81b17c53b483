/*
 * Registers a car through the parking form, follows the account out to the operator's page and
 * removes the car there. The form is submitted three times: without a state, with a plate that is
 * taken, and with a plate that goes through although its answer is lost. The check at the end
 * reads the service's own records, so it doesn't depend on what either page shows.
 */
import assert from 'node:assert/strict';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { openedBy } from '../merchant/steps.ts';

journey('A car is registered from Nearby, shows at every garage, and is removed with the operator', async (tools) => {
  const { app, page, service } = tools;
  await app.signIn();
  await app.press('Nearby', 'tab');
  await app.press('Parking');
  // The closest garage is a few streets beyond the map’s edge.
  await page.getByTestId('place-row').filter({ hasText: 'Keystone Garage' }).waitFor();
  await app.press('Explore parking');
  await app.press('Register car');
  const form = page.getByRole('dialog', { name: 'Register your car' });
  const submit = form.getByRole('button', { name: 'Register car' });
  await submit.click();
  await app.see('Choose a state');
  await app.press(/^State/, 'combobox');
  await app.press('Illinois', 'option');
  // Plates may be typed loosely: "ada 2027" below is shown as ADA2027, in capitals and without the
  // space.
  await app.fill('License plate', 'lake-12');
  await submit.click();
  await app.see('This car is already registered to another parking account.');
  await app.checkScreen('a car of somebody else');
  await app.fill('License plate', 'ada 2027');
  // The service registers the car but the app gets a 504, and the member must still be told that
  // it worked.
  await service.fault('/parking/accounts', { kind: 'lose-answer', status: 504 });
  await submit.click();
  await app.see('IL ADA2027 is registered');

  await app.press(/^Find nearby parking/);
  await app.press(/^Keystone Garage/);
  await app.press('View parking account');
  await app.press('See details');
  const url = await openedBy(app, 'Go to Metropolis');
  const operator = await page.context().newPage();
  await operator.goto(url);
  await operator.getByRole('button', { name: 'Remove ADA2027' }).click();
  await operator.getByText('You have no cars').waitFor();
  const accounts = await service.world<Record<string, { licensePlates: object[] }>>('parking-accounts');
  assert.deepEqual(accounts[ADA_ID]?.licensePlates, []);
});
