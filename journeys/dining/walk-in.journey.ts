import { journey } from '../lib/journey.ts';

journey('A member who walked in pays by check number, and splits the check by person', async ({ app }) => {
  await app.signIn();
  await app.open('/merchant/sora-table');
  await app.press(/^Pay your check/);
  await app.fill('Check number', '2207');
  await app.press('View check');
  await app.press('Split by person');
  await app.press('Split 2 ways');
  await app.see('1 of 2 shares');
  await app.press('Change the number of people');
  await app.find('Increment').last().click();
  await app.press('Split 3 ways');
  await app.see('1 of 3 shares');
  await app.checkScreen('the share of a guest');
});
