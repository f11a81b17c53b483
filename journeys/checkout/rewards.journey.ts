/*
 * Pays a $10.00 check with points first and Zelk Cash for the rest. The journey switches cash on
 * and off, drags the points slider with the mouse, and ends by comparing the stored receipt with
 * the amounts on the screen.
 */
import assert from 'node:assert/strict';
import type { Order } from '../../local-service/subsystems/checkout/orders.ts';
import { journey } from '../lib/journey.ts';
import { signInAda } from '../shell/member.ts';

const SESSION = '/v1/checkout/sessions/:sessionId';

journey('Zelk Cash and points pay for dessert', async ({ app, page, service }) => {
  await signInAda(app);
  await app.open('/checkout/osteria-lina-dessert');
  await app.find('Pay $10.00').waitFor();

  // $15.00 could go to dining, but the check is smaller.
  await app.see('Use $10.00 of $15.00');
  await app.press('Use Zelk Cash', 'switch');
  await app.find('Confirm').waitFor();
  // Only the Zelk Card goes with cash; another one that is refused changes nothing.
  await service.refuse(`${SESSION}/payment-method`, { status: 422, code: 'NO', message: 'This card can’t pay here.' });
  await app.press('Visa 9910', 'radio');
  await app.see('This card can’t pay here.');
  await app.find('Confirm').waitFor();
  await app.see('$10.00 of your Zelk Cash');
  await app.press('Use Zelk Cash', 'switch');
  await app.find('Pay $10.00').waitFor();

  await app.press('Use points', 'switch');
  const slider = app.find('Points', 'slider');
  // The finger reaches it once its sheet stands still.
  await slider.hover();
  const box = await slider.boundingBox();
  assert(box);
  // The thumb's center travels from 14 pixels inside one edge to 14 inside the other. 500 of 1,000
  // points are thus halfway along `reach`.
  const [middle, reach] = [box.y + box.height / 2, box.width - 28];
  const slideTo = (points: number) => page.mouse.move(box.x + 14 + (points / 1000) * reach, middle, { steps: 8 });
  const shown = async () => (await slider.getAttribute('aria-valuetext')) ?? '';

  // The order's own prices say what points are worth here.
  await slideTo(0);
  await page.mouse.down();
  for (const points of [200, 700, 400, 90]) {
    await slideTo(points);
    // A text of another form leaves both parts empty, and the check then fails on '' against
    // '0.00'. For 700 points, 385 cents give '3.85'.
    const [, count = '', value = ''] = /^([\d,]+) points, \$([\d.]+) off$/.exec(await shown()) ?? [];
    assert.equal(value, (Math.floor(Number(count) * 0.55) / 100).toFixed(2));
  }
  await page.mouse.up();
  // Let go near 90, the slider settles on 150 points. These are worth 82.5 cents, rounded down to
  // 82, which leaves $9.18 to pay.
  await page.waitForFunction(`document.querySelector('[role="slider"]').ariaValueText === '150 points, $0.82 off'`);
  await app.checkScreen('points sheet');

  await app.press('Apply');
  await app.find('Pay $9.18').waitFor();
  await app.press('Use Zelk Cash', 'switch');
  await app.press('Confirm');
  await app.see('Your order is confirmed');

  const { 'osteria-lina-dessert': order } = await service.world<Record<string, Order>>('checkout-orders');
  assert.deepEqual(
    [order?.receipt?.pointsAmount, order?.receipt?.zelkCashCents, order?.receipt?.chargedCents],
    [150, 918, 0],
  );
  // Dragging through many values sends nothing; a single request carries the applied one.
  assert.equal((await service.requests('PATCH', `${SESSION}/points`)).length, 1);
  await app.press('Done');
  await app.see('24,030');
});
