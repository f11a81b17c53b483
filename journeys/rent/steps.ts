import type { Page } from 'playwright-core';
import { balanceOf, type RentPayment } from '../../local-service/subsystems/rent/ledger.ts';
import type { RentAccount } from '../../local-service/subsystems/rent/world.ts';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import type { Accounts } from '../../local-service/subsystems/wallet/accounts.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';

export const RENT = '/payment/rent';

/** The member signs in and looks at their rent. */
export async function openRent(app: App, memberId = ADA_ID) {
  await app.signIn(memberId);
  await app.press('Rent', 'tab');
  await app.see('Balance due');
}

/** From the rent tab to the review, with the method that is named or the one that stands chosen. */
export async function reviewRent(app: App, method?: RegExp) {
  await app.press('Pay rent');
  await chooseMethod(app, method);
}

export async function chooseMethod(app: App, method?: RegExp) {
  await app.see('Pay with');
  if (method) await app.press(method, 'radio');
  await app.press('Continue');
  await app.find(/^Pay \$/).waitFor();
}

/** Types an amount over the one that stands in the field. */
export async function enterAmount(app: App, amount: string) {
  await app.fill('Amount to pay', amount);
}

export async function pay(app: App, label: string) {
  await app.press(`Pay ${label}`);
}

/** Whoever holds the program's card is asked whether they mean to leave it out. */
export async function payFromBank(app: App, label: string) {
  await pay(app, label);
  await app.press('Pay without Zelk Mastercard');
}

export interface Books {
  account: RentAccount;
  /** Made since the journey began, newest first. */
  made: RentPayment[];
  /** Cents. */
  balance: number;
  funds: Accounts['funds'];
}

/** What the service holds of a member's rent. */
export async function readBooks(service: ServiceControl, memberId = ADA_ID): Promise<Books> {
  const account = (await service.world<Record<string, RentAccount>>('rent'))[memberId];
  const accounts = (await service.world<Record<string, Accounts>>('accounts'))[memberId];
  if (!account || !accounts) throw new Error('Nobody has asked for the rent yet.');
  return {
    account,
    made: account.payments.filter(({ id }) => !id.startsWith('payment-')),
    balance: balanceOf(account),
    funds: accounts.funds,
  };
}

/** Money that is on its way arrives. */
export async function letPaymentsArrive(app: App) {
  await app.page.request.put(`${app.url}/-/partner/bank/settlement`, { data: { isAtOnce: true } });
}

/** The same member at another screen, which the app under test hears nothing of. */
export function otherDevice(app: App, page: Page) {
  let authorization = '';
  page.on('request', (request) => {
    authorization = request.headers().authorization ?? authorization;
  });
  return {
    /** 1,000 points buy $5.50. */
    async buyRentCredit(points: number) {
      const url = `${app.url}/-/api/loyalty/credits/rent/purchase`;
      const answer = await page.request.post(url, { headers: { authorization }, data: { points } });
      if (!answer.ok()) throw new Error(`The other phone could not buy rent credit: ${await answer.text()}`);
    },
    async pay(amount: number, method: object = { accountId: 3101, isDirectAch: true }) {
      const data = { amount, requestId: 'other-phone', ...method };
      const answer = await page.request.post(`${app.url}/-/api${RENT}`, { headers: { authorization }, data });
      if (!answer.ok()) throw new Error(`The other phone could not pay: ${await answer.text()}`);
    },
  };
}
