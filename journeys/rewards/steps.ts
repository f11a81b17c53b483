import type { Books } from '../../local-service/subsystems/books/types.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';

export async function openRewards(app: App, tab?: 'Credits' | 'Status') {
  await app.press(/^Zelk Points/);
  await app.arriveAt('/rewards');
  if (tab) await app.press(new RegExp(`^${tab}`), 'tab');
}

/** The member's Zelk Cash redemptions as the books hold them: description and cents. */
export async function redemptionsInBooks(service: ServiceControl, memberId: string) {
  const { entries = [] } = (await service.world<Record<string, Books>>('books'))[memberId] ?? {};
  return entries
    .filter(({ description, spent }) => spent.zelkCashCents && description.endsWith(' credit'))
    .map(({ description, spent }) => [description, spent.zelkCashCents]);
}

/** The points that the member's entries of one description gave (+) or took (-). */
export async function pointsInBooks(service: ServiceControl, memberId: string, description: string) {
  const { entries = [] } = (await service.world<Record<string, Books>>('books'))[memberId] ?? {};
  return entries
    .filter((entry) => entry.description === description)
    .map(({ spent, received }) => (received.points ?? 0) - (spent.points ?? 0));
}
