import assert from 'node:assert/strict';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { openAccount } from './member.ts';

type Accounts = Record<string, { switchedOff: string[] }>;

journey('A member decides which features may use their data', async ({ app, service, page }) => {
  const switchedOff = async () => (await service.world<Accounts>('account'))[ADA_ID]?.switchedOff;
  const credit = page.getByRole('switch', { name: 'Credit education' });

  await app.signIn();
  await openAccount(app, 'Privacy');
  await app.see('Neighborhood benefits');
  assert.equal(await credit.getAttribute('aria-checked'), 'true');

  await credit.click();
  await app.see('We’ll stop checking your score, and you won’t see it in the app.');
  await app.checkScreen('the question before a feature goes off');
  await app.press('Keep it on');
  assert.deepEqual(await switchedOff(), []);

  await service.refuse('/feature/CREDIT_EDUCATION/subscription', { status: 409, code: 'NOT_NOW' });
  await credit.click();
  await app.press('Turn off');
  await app.see('We couldn’t make that change. Please try again.');
  assert.equal(await credit.getAttribute('aria-checked'), 'true');

  await app.press('Turn off');
  await app.see('Credit education is off');
  await page.getByRole('switch', { name: 'Credit education', checked: false }).waitFor();
  assert.deepEqual(await switchedOff(), ['CREDIT_EDUCATION']);

  // Wherever the member goes now, nobody asks for the score.
  await app.press('Back');
  await app.press('Back');
  await app.press('Wallet', 'tab');
  await app.press('Rent', 'tab');
  await app.press('Buy a home', 'radio');
  await app.press('Complete buying profile');
  await app.see('Monthly debt payments');
  assert.equal(await page.getByText('FICO').count(), 0);
  const asked = (await service.log()).filter(({ path }) => path.startsWith('/experian'));
  assert.deepEqual(asked, []);
});
