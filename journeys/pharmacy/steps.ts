/*
 * Shared helpers for the pharmacy journeys: two read the service's stored state for a member, and
 * one fills in the health card form.
 */
import type { Books } from '../../local-service/subsystems/books/types.ts';
import type { HealthRecords } from '../../local-service/subsystems/pharmacy/records.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';

export const CLAIM = '/pharmacy/v2/hsafsa/claim/transactions';

/**
 * Throws for a member without records, so a wrong id fails here with a clear message.
 */
export async function healthOf(service: ServiceControl, memberId: string) {
  const records = (await service.world<Record<string, HealthRecords>>('pharmacy'))[memberId];
  if (!records) throw new Error('The service has no health records of this member');
  return records;
}

/** The newest entries of a member's books: description, and cents by card that were spent (-) or came back (+). */
export async function newestEntries(service: ServiceControl, memberId: string, count: number) {
  const { entries = [] } = (await service.world<Record<string, Books>>('books'))[memberId] ?? {};
  // A payment of 3048 cents becomes -3048, a refund of 2798 stays 2798, and an entry that touches
  // no card gives 0. The count must be above zero, since slice(-0) returns the whole list.
  return entries
    .slice(-count)
    .map(({ description, spent, received }) => [
      description,
      spent.card ? -spent.card.cents : (received.card?.cents ?? 0),
    ]);
}

/**
 * Selecting the old text first makes a second call replace it, as when a declined card number is
 * followed by another.
 */
async function typeIntoVault(app: App, field: string, text: string) {
  await app.page.getByTestId(`vault-${field}`).click();
  await app.page.keyboard.press('ControlOrMeta+A');
  await app.page.keyboard.type(text);
}

export async function fillHealthCard(app: App, number: string) {
  await typeIntoVault(app, 'cardNumber', number);
  await typeIntoVault(app, 'expirationDate', '1231');
  await typeIntoVault(app, 'cvv', '987');
  await typeIntoVault(app, 'zipCode', '11201');
}
