/*
 * Reads card accounts and books from the service's state, and brings the app or a member's card
 * into a starting position for the card tests. The readers return a picture of the moment, so
 * tests call them again after each change they want to check.
 */
import assert from 'node:assert/strict';
import type { Books } from '../../local-service/subsystems/books/types.ts';
import type { CreditAccount } from '../../local-service/subsystems/card/state.ts';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';

export async function creditAccountOf(service: ServiceControl, memberId = ADA_ID) {
  // Takes the member's first account and its first card. A member without either fails the
  // assertion below, so callers needn't check.
  const [account] = (await service.world<Record<string, CreditAccount[]>>('card-accounts'))[memberId] ?? [];
  const card = account?.cards[0];
  assert.ok(account && card);
  return { account, card };
}

/**
 * Reads the default member's books only. Without books the result is an empty list, not an error.
 */
export const entriesOf = async (service: ServiceControl, description: RegExp) =>
  ((await service.world<Record<string, Books>>('books'))[ADA_ID]?.entries ?? []).filter((entry) =>
    description.test(entry.description),
  );

/** Makes small purchases, on a new card that isn't activated yet if the member has none. */
export async function addPurchases(app: App, memberId: string, count: number) {
  const response = await app.page.request.post(`${app.url}/-/partner/card-network/purchases`, {
    data: { memberId, count },
  });
  assert.ok(response.ok(), await response.text());
}

export async function openCardPage(app: App, memberId?: string) {
  await app.signIn(memberId);
  await app.press('Wallet', 'tab');
  await app.see('Card balance');
}
