import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import type { Amounts, Books } from '../../local-service/subsystems/books/types.ts';
import type { Accounts } from '../../local-service/subsystems/wallet/accounts.ts';
import type { ServiceControl } from '../lib/control.ts';
import type { JourneyTools } from '../lib/journey.ts';
import { scrollTo } from '../placements/steps.ts';

/** The member joins on the web site and is signed in by it. */
export async function signUp({ app, page, service }: JourneyTools, [firstName = '', lastName = '']: string[]) {
  const opened = page.waitForEvent('popup');
  await app.press('Create an account');
  const site = await opened;
  const details = {
    'First name': firstName,
    'Last name': lastName,
    Email: `${firstName.toLowerCase()}@zelk.test`,
    Phone: '646 555 0171',
    Password: 'seven-c-window',
  };
  for (const [label, text] of Object.entries(details)) await site.getByLabel(label).fill(text);
  await site.getByRole('button', { name: 'Create account' }).click();
  await app.see(`Hello, ${firstName}`);
  const id = (await service.world<{ id: string }[]>('members')).at(-1)?.id;
  assert.ok(id);
  return id;
}

/** The member had the app in the background and looks at it again. */
export const comeBack = (page: Page) =>
  page.evaluate(`for (const state of ['hidden', 'visible']) {
    Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }`);

/** Waits until the screen says this; spaces stand for any gap between its texts. */
export const read = (page: Page, text: string) =>
  page
    .waitForFunction(
      `document.body.innerText.replace(/\\s+/g, ' ').toLowerCase().includes(${JSON.stringify(text.toLowerCase())})`,
    )
    .catch(() => assert.fail(`The screen doesn’t say “${text}”.`));

const dollars = (cents: number) => (cents / 100).toLocaleString('en-US', { style: 'currency', currency: 'USD' });

/** What the member has by the service's books, without what is still pending. */
export async function balancesIn(service: ServiceControl, memberId: string) {
  const entries = (await service.world<Record<string, Books> | null>('books'))?.[memberId]?.entries ?? [];
  const { wallet } = (await service.world<Record<string, Accounts>>('accounts'))[memberId] ?? {};
  const zelkCard = wallet?.creditCards.find(({ isZelkCard }) => isZelkCard);
  const now = await service.now();
  const sum = (readAmount: (amounts: Amounts) => number | undefined) =>
    entries.reduce((total, { spent, received, postsAt }) => {
      const isPending = postsAt !== undefined && new Date(postsAt) > now;
      return total + (isPending ? 0 : (readAmount(received) ?? 0)) - (readAmount(spent) ?? 0);
    }, 0);
  return {
    points: sum(({ points }) => points),
    zelkCashCents: sum(({ zelkCashCents }) => zelkCashCents),
    cardCents: -sum(({ card }) => (card?.id === zelkCard?.id ? card?.cents : 0)),
    newest: entries.findLast(({ spent, received }) => spent.points || received.points)?.description,
  };
}

/** Every tab, the rewards and the card show what the books hold, without a reload. */
export async function checkBalances({ app, page, service }: JourneyTools, memberId: string) {
  const { points, zelkCashCents, cardCents, newest } = await balancesIn(service, memberId);
  const inPoints = points.toLocaleString('en-US');
  for (const tab of ['Nearby', 'Travel', 'Rent', 'Wallet', 'For you']) {
    await app.press(tab, 'tab');
    await app.find(new RegExp(`User profile ${inPoints} points$`)).waitFor();
    if (tab === 'Nearby' && newest) {
      await scrollTo(app, 'Recent activity');
      await read(page, `Recent activity View activity ${newest}`);
    }
    if (tab === 'Wallet' && cardCents > 0) await read(page, `Card balance ${dollars(cardCents)}`);
  }
  await app.press(new RegExp(`^Zelk Points .*\\b${inPoints}\\b`));
  await app.find(`Points ${inPoints}, Points tab`, 'tab').waitFor();
  await app.find(`Credits ${dollars(zelkCashCents)}, Credits tab`, 'tab').waitFor();
  if (newest) await read(page, `Latest points ${newest}`);
  await app.press('Back');
}
