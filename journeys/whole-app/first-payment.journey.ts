import assert from 'node:assert/strict';
import type { Member } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { readBooks } from '../rent/steps.ts';
import { joinOnSite } from '../sign-in/steps.ts';

journey(
  'A newcomer joins, adds any address and pays the first rent with only what the screen and the demo panel show',
  async ({ app, service, page }) => {
    const panel = page.frameLocator('#demo-panel');
    const shown = (label: string) =>
      panel
        .getByRole('button', { name: new RegExp(`^${label}`) })
        .locator('span')
        .innerText();

    await app.open('/');
    await app.press('Rent', 'tab');
    const opened = page.waitForEvent('popup');
    await app.press('Create an account');
    await joinOnSite(await opened);
    await app.press('Add your home');
    await app.fill('Address', '350 5th ave, New York');
    await app.press(/^350 5th Avenue/);
    await app.press("I don't have a unit number");
    await app.press('Confirm home');
    await app.press('I’ll do this later');
    await app.press('Done');

    await app.press('Set up payments');
    await app.press('Rent', 'radio');
    await app.press('Continue');
    await app.press(/^Online portal/, 'radio');
    await app.press('Continue');
    await app.press('residents.porchlight.example');
    await app.press('Continue');
    await app.fill('Username', 'cleo');
    await app.fill(/^Password/, 'seven-c-window');
    await app.press('Next');

    await app.press('Add a payment method');
    await app.press('Bank account', 'radio');
    await panel.getByText('Someone new').click();
    await app.fill('Routing number', await shown('Routing'));
    await app.fill('Account number', await shown('Account'));
    await app.press('Add bank account');
    await app.see('Bank account verified');
    await app.press('Done');

    await app.press('Next');
    await app.fill('SSN or ITIN', await shown('SSN'));
    await app.press('Verify');
    await app.press('Verify with my ID');
    await app.press('Submit photos');
    await app.see('Enter your one-time code');
    await app.fill('Code', await panel.locator('#messages .code span').first().innerText());
    await app.see('You are all set!');
    await app.press('Make a payment');
    await app.press('Pay $1,714.35');
    await app.see('Payment successfully submitted');

    const cleo = (await service.world<Member[]>('members')).at(-1);
    const { made } = await readBooks(service, cleo?.id ?? '');
    assert.equal(made.length, 1);
  },
  { seconds: 300, hasPhoneSize: true, phone: { viewport: { width: 1280, height: 900 }, hasTouch: false } },
);
