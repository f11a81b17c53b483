import type { Books } from '../../local-service/subsystems/books/types.ts';
import { DEV_ID } from '../../local-service/subsystems/start/members.ts';
import { openRentTab } from '../home/steps.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';

const DEVS_ZELK_CARD = 2402;

/** Dev's second home, whose lender is outside the network. */
export async function openCabin(app: App) {
  await openRentTab(app, DEV_ID);
  await app.press(/^Your home/);
  await app.press(/^9 Birch Hollow Road/);
  await app.see('Keystone Loan Servicing');
}

/** From an amount screen to the review. */
export async function reviewAmount(app: App, amount: string) {
  await app.fill('Amount to pay', amount);
  await app.press('Continue');
  await app.see('Review & Pay');
}

export const pressPay = (app: App, total: string) => app.press(`Pay ${total}`);

/** Venmo and lender payments first say that the card’s limit can change, once a checkout. */
export async function payWithConsent(app: App, total: string) {
  await pressPay(app, total);
  await app.press('I understand');
}

/** What Dev's books say was charged to his Zelk Card, in cents, oldest first. */
export async function cardCharges(service: ServiceControl) {
  const entries = (await service.world<Record<string, Books>>('books'))[DEV_ID]?.entries ?? [];
  return entries.flatMap(({ spent }) => (spent.card?.id === DEVS_ZELK_CARD ? spent.card.cents : []));
}
