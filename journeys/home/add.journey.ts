import assert from 'node:assert/strict';
import { DEV_ID, ELI_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { readBooks, reviewRent } from '../rent/steps.ts';
import { enterCode, field } from '../sign-in/steps.ts';
import { chooseAddress, currentHome, openRentTab } from './steps.ts';

const LANDLORD = '/property/out-of-network-unit/property-manager';

journey('A new member goes from no home to paid rent', async ({ app, service }) => {
  await app.signIn(ELI_ID);
  await app.press(/^Add your home/);
  await app.fill('Address', 'Nowhere Lane');
  await app.see('No places found');
  await service.refuse('/property/address/:placeId/units', { status: 422, code: 'UNAVAILABLE' });
  await chooseAddress(app, '48 Alder Court');
  await app.see('Could not get building info');
  await app.press('Continue');

  await app.fill('Unit number', '9Z');
  await app.press('Continue');
  await app.see('We couldn’t find that unit in this building');
  await app.fill('Unit number', '1A');
  await app.press('Continue');
  await app.see('We can’t send you a code');
  await app.press('Go back');
  assert.equal(await app.find('Unit number', 'textbox').inputValue(), '1A');
  await app.fill('Unit number', '4D');
  await app.press('Continue');
  await app.press('Choose another unit');
  await app.press('See all units');
  await app.press('My unit isn’t listed');
  await app.fill('Unit on your lease', '9Z');
  await app.see('Email support');
  await app.fill('Unit on your lease', 'apt. 2c');
  await app.pressDouble('Continue');
  await app.press('Confirm home');
  await app.press('Done');
  await app.see('$1,795');

  await app.press('Wallet', 'tab');
  await app.press('Accounts', 'tab');
  await app.see('Bank accounts');
  await app.press('Add');
  await app.press(/^Sign in to your bank/);
  await app.press(/^Everyday Checking ••••5120/);
  await app.see('Successfully connected account');
  await app.press('Rent', 'tab');
  await reviewRent(app, /5120/);
  await app.press('Pay $1,795.00');
  await app.see('Payment submitted');
  const { made } = await readBooks(service, ELI_ID);
  assert.deepEqual(
    made.map(({ amountCents }) => amountCents),
    [1795_00],
  );
});

journey('A home that the property has on file is confirmed, and removed again', async ({ app, service }) => {
  await openRentTab(app, ELI_ID);
  await app.press(/^48 Alder Court/);
  await app.press('Confirm home');
  await app.see('$1,795');
  await app.press(/^Your home/);
  await app.press('Remove a home');
  await app.press(/^Remove 48 Alder Court/);
  await service.refuse('/unit/:unitUuid/connection', { status: 422, code: 'UNAVAILABLE' });
  await app.press('Remove home');
  await app.see('We couldn’t remove this home. Please try again.');
  await service.loseAnswer('/unit/:unitUuid/connection');
  await app.press('Remove home');
  await app.see('Home removed');
  assert.equal(await currentHome(service, ELI_ID), undefined);
});

journey('A home outside the network is added with its landlord', async ({ app, service }) => {
  await openRentTab(app, DEV_ID);
  await app.press(/^Your home/);
  await app.press('Add a home');
  await chooseAddress(app, '27 Linden Place');
  await app.press("I don't have a unit number");
  await app.press('Confirm home');
  await app.press('Switch home');
  await app.press('Add my landlord');
  await app.fill('Payable to', '  Linden Realty ');
  await app.press('Continue');
  await app.press('Use my address');
  await app.press('Continue');
  await app.press('Save');
  await app.see('Enter a street address');
  await app.fill('Search addresses', '12 Harbor');
  await app.press(/^12 Harbor Lane/);
  await app.seeNoMore('Enter a street address');
  await app.page.locator('input[value="Chicago"]').waitFor();

  await service.refuse(LANDLORD, { status: 422, code: 'CARD_CONFIRMATION_REQUIRED' });
  await app.press('Save');
  await app.see('Confirm your card');
  assert.equal(await app.isSeen('Could not set property manager'), false);
  await app.fill('Billing ZIP code', '00000');
  await app.press('Confirm card');
  await app.see(/^That ZIP code doesn’t match this card/);
  await app.fill('Billing ZIP code', (await currentHome(service, DEV_ID))?.zip ?? '');
  await app.press('Confirm card');
  await app.press('Done');

  await app.press('My Home', 'radio');
  await app.see('12 Harbor Lane, Chicago, IL 60614');
  await app.press(/^Payable to\s*Linden Realty/);
  await app.fill('Payable to', 'Linden LLC');
  await service.refuse(LANDLORD, { status: 422, code: 'UNAVAILABLE' });
  await app.press('Save');
  await app.see('Could not set property manager');
  const { name, checkMemo } = (await currentHome(service, DEV_ID))?.landlord ?? {};
  assert.deepEqual([name, checkMemo], ['Linden Realty', '27 Linden Place']);
});

journey('A step-up that is left can be taken up again, and the new payee is then saved', async ({ app, service }) => {
  await openRentTab(app, DEV_ID);
  await app.press('My Home', 'radio');
  await app.press(/^Payable to/);
  await app.fill('Payable to', 'Petrakis LLC');
  await service.challenge(LANDLORD, 'STEP_UP_REQUIRED', {
    requestVerificationId: 'held',
    alternativeLoginMethods: ['sms', 'pwd'],
  });
  await app.press('Save');
  await app.see('Verify your identity');
  await app.press('Close');
  await app.press('Verify and save');
  await app.press(/^Text me a code/);
  await field(app, 'Code').waitFor();
  await enterCode(app, service, 'SMS');
  await app.find(/^Payable to\s*Petrakis LLC/).waitFor();
});
