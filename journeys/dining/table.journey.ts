import { DEV_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { lastMessage } from '../sign-in/steps.ts';
import { openCheck, pauseKitchen } from './steps.ts';

journey('A member connects a table by its number', async ({ app, page, service }) => {
  await app.signIn(DEV_ID);
  await app.press(/^Sora Table/);
  await app.press('Enter your table number');
  await app.fill('Table number', '70');
  await app.press('Connect');
  await app.see('There was an error manually matching the table number');
  await app.press('Try again');
  const [, table] = (await lastMessage(service, 'SMS')).text.match(/table (\d+)/) ?? [];
  await app.fill('Table number', `#${table}`);
  await app.press('Connect');
  await app.see('Successfully matched your order.');
  // However the sheet is closed, the check follows.
  await page.keyboard.press('Escape');
  await app.see('Chirashi');
});

journey('A restaurant’s rewards are used once on a check, also when the response is lost', async ({ app, service }) => {
  await app.signIn();
  await pauseKitchen(app);
  await openCheck(app);
  await app.press(/^Osteria Lina rewards/);
  await app.fill('Email', 'ada@zelk.test');
  await app.press('Link account');
  await app.press(/^\$10 off for regulars/, 'checkbox');
  await service.loseAnswer('/pos/loyalty/redemptions');
  await app.press('Apply rewards');
  await app.see('Rewards applied successfully');
  await app.see('−$10.00');
  await app.press(/^Osteria Lina rewards/);
  await app.press(/^Dining dollars/, 'checkbox');
  await app.press('Apply rewards');
  await app.see('You have already redeemed rewards for this check, so you may not apply more.');
});
