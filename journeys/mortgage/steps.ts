import type { Loan } from '../../local-service/subsystems/mortgage/loan.ts';
import { CORA_ID } from '../../local-service/subsystems/start/members.ts';
import type { Accounts } from '../../local-service/subsystems/wallet/accounts.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';

export const PAYMENTS = '/mortgage/loans/:loanId/payments';
export const AUTOPAY = '/mortgage/loans/:loanId/autopay';
const CHECKING = 3301;
const OPENING_FUNDS = 18_406_52;

/** 00:30 on March 10 in New York: still the 9th in Los Angeles, and early afternoon in Tokyo. */
const NOW = new Date('2027-03-10T05:30:00Z');

export async function openMortgage(app: App, service: ServiceControl) {
  await service.setClock(NOW);
  await app.signIn(CORA_ID);
  await app.press('Rent', 'tab');
  await app.see('Due April 1');
}

/** The payments made since the journey began, and the cents that have left Cora's checking account. */
export async function readLoan(service: ServiceControl) {
  const [loan] = Object.values(await service.world<Record<string, Loan>>('mortgage'));
  const accounts = await service.world<Record<string, Accounts>>('accounts');
  return {
    loan,
    made: loan?.payments.filter(({ requestIds }) => requestIds.length > 0) ?? [],
    debited: OPENING_FUNDS - (accounts[CORA_ID]?.funds[CHECKING] ?? 0),
  };
}
