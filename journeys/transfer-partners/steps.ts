/*
 * Shared steps for the journeys that move points to partners, and a read of what those moves cost.
 * openPartners signs in and walks through rewards to the partner list; the linking, iframe and
 * consent steps act on whatever page is then open. spentAtPartners leaves the screen aside and
 * reads the service's books, so a journey can compare what was shown with what was spent.
 */
import type { Books } from '../../local-service/subsystems/books/types.ts';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { openRewards } from '../rewards/steps.ts';

export const EXCHANGE = '/loyalty/wallet/exchange';

export async function openPartners(app: App, memberId = ADA_ID) {
  await app.signIn(memberId);
  await openRewards(app);
  await app.press(/^Transfer to partners/);
  await app.see('Transfer partners');
}

export async function startLinking(app: App, label = 'Link account') {
  await app.press(label);
  await app.press('I have an account');
}

export const pressAtPartner = (app: App, name: string) =>
  app.page.frameLocator('iframe').getByRole('link', { name, exact: true }).click();

export const agreeToTransfer = (app: App) => app.press('I understand that this transfer is final', 'checkbox');

/** What the member spent at partners, as the books hold it. The demo history's own transfers are left out. */
export async function spentAtPartners(service: ServiceControl, memberId = ADA_ID) {
  const { entries = [] } = (await service.world<Record<string, Books>>('books'))[memberId] ?? {};
  // A capital must follow “Transfer to”, while the second alternative accepts any description that
  // ends in “bonus upgrade”.
  return entries
    .filter(({ description }) => /^Transfer to [A-Z]|bonus upgrade$/.test(description))
    .map(({ description, spent }) => [description, spent]);
}
