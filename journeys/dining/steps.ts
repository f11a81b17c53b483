import type { Books } from '../../local-service/subsystems/books/types.ts';
import type { Order } from '../../local-service/subsystems/dining/orders.ts';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';

export const ORDER = 'order-1042';

async function tellKitchen(app: App, action: 'bring' | 'pause') {
  const response = await fetch(`${app.url}/-/partner/point-of-sale/kitchen`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ orderId: ORDER, action }),
  });
  if (!response.ok) throw new Error(`The kitchen answered ${response.status}.`);
}

/** Keeps the check as it is. */
export const pauseKitchen = (app: App) => tellKitchen(app, 'pause');
/** Adds the next dish to the check. */
export const bringDish = (app: App) => tellKitchen(app, 'bring');

/** The checkout is ready when its button can be pressed. */
export async function seeCheck(app: App) {
  await app.see('Your check');
  await app
    .find(/^(Pay \$|Choose your share|Pay another share)/)
    .and(app.page.locator(':not([aria-disabled=true])'))
    .waitFor();
}

export async function openCheck(app: App) {
  await app.open(`/dining?orderId=${ORDER}`);
  await seeCheck(app);
}

/** The table's payments, and what a member was charged for them. */
export async function readDining(service: ServiceControl, memberId = ADA_ID) {
  const { orders } = await service.world<{ orders: Order[] }>('dining');
  const books = (await service.world<Record<string, Books>>('books'))[memberId];
  const { payments = [] } = orders.find(({ id }) => id === ORDER) ?? {};
  const shares = payments.filter((payment) => payment.memberId === memberId);
  const spent = (books?.entries ?? [])
    .filter(({ merchantId, useCase }) => merchantId === 'osteria-lina' && useCase === 'DINING')
    .slice(-shares.length || Number.POSITIVE_INFINITY)
    .map(({ totalCents }) => totalCents);
  return { payments, spent };
}
