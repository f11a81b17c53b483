import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';

const PAYMENT = '/public/pos/orders/:orderId/checks/:checkId/payment';

interface Dining {
  orders: { displayNumber: string; payments: { shareCents: number; tipCents: number }[] }[];
}

journey(
  'A guest takes a discount, pays for an item once although the answer is lost, and then for the rest',
  async ({ app, service, page }) => {
    async function viewCheck(number: string) {
      await app.fill('Check number', number);
      await app.press('View check');
    }
    async function fillCard(number: string) {
      const fields = { cardNumber: number, expirationDate: '1231', cvv: '123', zipCode: '11201' };
      for (const [field, text] of Object.entries(fields)) {
        await page.getByTestId(`vault-${field}`).click();
        await page.keyboard.type(text);
      }
    }

    await app.open('/merchant/osteria-lina');
    await app.press(/^Pay your check/);
    await app.see('Osteria Lina');
    await viewCheck('9999');
    await app.see('We couldn’t find check 9999 at Osteria Lina. Check the number.');
    await viewCheck('1038');
    await app.see('Friends and family discount');
    await page.goBack();
    assert.equal(await app.find('Check number', 'textbox').inputValue(), '1038');
    await app.press('View check');
    await app.press(/^Friends and family discount/);
    await app.checkScreen('the consent');
    await app.press('Accept');
    await app.see('−$3.40');
    await app.press('My items', 'radio');
    await app.press(/^Cacio e pepe/, 'checkbox');

    await fillCard('4000000000000002');
    await app.press(/^Pay \$/);
    await app.see('Your card was declined. Please try another card.');
    await app.press('Change');
    await fillCard('4242424242424242');
    await service.loseAnswer(PAYMENT);
    await app.press(/^Pay \$/);
    await app.see('You’re all set');
    await app.checkScreen('the receipt');

    await app.see('Left for your table');
    await page.goBack();
    await app.press(/^Pay your check/);
    await viewCheck('1038');
    await app.see(/^You’ve paid your share/);
    await app.checkScreen('the paid share');
    await app.press('Pay another share');
    await app.press('Everything left', 'radio');
    await fillCard('4242424242424242');
    await service.delay(PAYMENT, 2000);
    const sent = page.waitForRequest((request) => request.method() === 'POST' && /\/payment$/.test(request.url()));
    await app.press(/^Pay \$/);
    await sent;
    // Who leaves meanwhile finds the receipt.
    await app.open('/guest-checkout/osteria-lina?checkNumber=1038');
    await app.press('View check');
    await app.read('The check is paid. You can get up and go when you’re ready.');

    const { orders } = await service.world<Dining>('dining');
    // $34.00 less 10 %, with 8.875 % tax, and 20 % of each amount before tax.
    const payments = orders.find(({ displayNumber }) => displayNumber === '1038')?.payments ?? [];
    assert.deepEqual(
      payments.map(({ shareCents, tipCents }) => [shareCents, tipCents]),
      [
        [20_58, 3_78],
        [12_74, 2_34],
      ],
    );

    await app.press('Done');
    await app.open('/guest-checkout/osteria-lina?checkNumber=1038');
    await app.press('View check');
    await app.see('Your bill has already been paid.');
  },
);
