import type { CheckoutSettings, MortgageLoan, PaymentHome } from '@core/features/bill-pay/types';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { apiRoute } from '../residence/connection-routes.ts';
import { firstHomeUuidOf, homeOf } from '../residence/homes.ts';
import { DEV_ID } from '../start/members.ts';

export interface LenderLoan extends MortgageLoan {
  billerDirectoryId: string;
  loanAccountNumber: string;
}

/** How a member pays for one home outside the network. */
export interface BillPayHome {
  kinds: PaymentHome[];
  loans: LenderLoan[];
}

/** By member, then by home. */
const billPayHomes = piece('billPayHomes', (): Record<string, Record<string, BillPayHome>> => ({}));

export function billPayHomeOf(world: World, memberId: string, unitUuid: string): BillPayHome {
  const all = billPayHomes(world);
  const byHome = all[memberId] ?? {};
  all[memberId] = byHome;
  const paysByCheck = memberId === DEV_ID && unitUuid === firstHomeUuidOf(memberId);
  byHome[unitUuid] ??= { kinds: paysByCheck ? ['CHECK'] : [], loans: [] };
  return byHome[unitUuid];
}

/** The member's current home. Refuses one in the network, and a `:unitUuid` in the path that names another. */
export function requireBillPayHome({
  world,
  memberId,
  params,
}: Pick<Exchange, 'world' | 'memberId'> & Partial<Pick<Exchange, 'params'>>) {
  const home = homeOf(world, memberId);
  if (!home?.uuid || home.inNetwork || (params?.unitUuid ?? home.uuid) !== home.uuid) {
    throw refuse({ status: 409, code: 'NO_OUT_OF_NETWORK_HOME' });
  }
  return { home, unitUuid: home.uuid, billPay: billPayHomeOf(world, memberId, home.uuid) };
}

const paymentKind = z.enum(['CHECK', 'VACCOUNT', 'VENMO', 'AI', 'RPPS']);

function kindIn({ params }: Exchange): PaymentHome {
  const { data } = paymentKind.safeParse(params.kind);
  if (!data) throw refuse({ status: 400, code: 'UNKNOWN_PAYMENT_KIND' });
  return data;
}

function changeKinds(exchange: Exchange, change: (kinds: PaymentHome[]) => PaymentHome[]): CheckoutSettings {
  const { home, billPay } = requireBillPayHome(exchange);
  billPay.kinds = change(billPay.kinds);
  const isMortgage = home.isMortgage || billPay.kinds.includes('RPPS');
  return { unitType: isMortgage ? 'MORTGAGE' : 'RENT', paymentMethods: billPay.kinds };
}

const PATH = '/unit/:unitUuid/checkout-settings';

export const billPayHomeRoutes: Route[] = [
  apiRoute('GET', PATH, (exchange) => changeKinds(exchange, (kinds) => kinds)),
  apiRoute('DELETE', PATH, (exchange) => changeKinds(exchange, () => [])),
  apiRoute('PUT', `${PATH}/:kind`, (exchange) =>
    changeKinds(exchange, (kinds) => [...new Set([...kinds, kindIn(exchange)])]),
  ),
  apiRoute('DELETE', `${PATH}/:kind`, (exchange) =>
    changeKinds(exchange, (kinds) => kinds.filter((kind) => kind !== kindIn(exchange))),
  ),
  apiRoute('GET', '/unit/:unitUuid/rpps-loans', (exchange) => ({
    claimedLoans: requireBillPayHome(exchange).billPay.loans.map(toMortgageLoan),
  })),
];

/** The full loan number never leaves the service. */
export const toMortgageLoan = ({ billerDirectoryId, loanAccountNumber, ...loan }: LenderLoan): MortgageLoan => loan;
