import type { ServiceControl } from '../../../journeys/lib/control.ts';
import { ZELK_CASH_EXPIRED } from '../../../local-service/subsystems/books/balances.ts';
import type { Books, Entry } from '../../../local-service/subsystems/books/types.ts';
import type { RentAccount } from '../../../local-service/subsystems/rent/world.ts';
import { ADA_ID } from '../../../local-service/subsystems/start/members.ts';

/** What something costs, by means of payment: as a screen states it, or as the books hold it. */
export interface Cost {
  /** From a card or a bank account. */
  cents?: number;
  points?: number;
  zelkCashCents?: number;
}

export async function readEntries(service: ServiceControl): Promise<Entry[]> {
  const books = (await service.world<Record<string, Books> | null>('books'))?.[ADA_ID];
  // A refund or a bonus costs the member nothing, nobody pays with what expires, and the bank pays the card off by itself.
  return (books?.entries ?? []).filter(
    ({ description, spent, refundOf, paysOff }) =>
      !refundOf && !paysOff && description !== ZELK_CASH_EXPIRED && Object.keys(spent).length > 0,
  );
}

export const costOf = ({ spent: { card, bank, points = 0, zelkCashCents = 0 } }: Entry): Required<Cost> => ({
  cents: (card?.cents ?? 0) + (bank?.cents ?? 0),
  points,
  zelkCashCents,
});

/** Whether the entry agrees with everything that was stated. */
export function agrees(entry: Entry, stated: Cost): boolean {
  const cost = costOf(entry);
  return Object.entries(stated).every(([name, amount]) => cost[name as keyof Cost] === amount);
}

/** Whether a rent payment went to the home that is current now. Each home has its own ledger. */
export async function isForCurrentHome(service: ServiceControl, { id }: Entry): Promise<boolean> {
  const account = (await service.world<Record<string, RentAccount>>('rent'))[ADA_ID];
  return account?.payments.some(({ entryId }) => entryId === id) ?? false;
}
