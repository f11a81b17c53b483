import type { Books } from '../../local-service/subsystems/books/types.ts';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';

/** What Ada paid for purchases of this kind, as amounts on the screen are written. */
export async function amountsCharged(service: ServiceControl, description: RegExp) {
  const { entries = [] } = (await service.world<Record<string, Books>>('books'))[ADA_ID] ?? {};
  return entries
    .filter((entry) => description.test(entry.description))
    .map(({ totalCents }) => `$${(totalCents / 100).toFixed(2)}`);
}

/** "$198.55" on the button that pays. */
export const amountOn = async (app: App, button: RegExp) =>
  (await app.find(button).textContent())?.match(/\$[\d,.]+/)?.[0] ?? '';
