import type { CheckoutSettings, LenderAutopayConfig, MortgageLoan, PaymentHome } from '@core/features/bill-pay/types';
import type { Cents } from '@core/services/format/money';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { autopays } from '../autopay/world.ts';
import { apiRoute } from '../residence/connection-routes.ts';
import { BIRCH_HOLLOW_UUID, firstHomeUuidOf, homeOf } from '../residence/homes.ts';
import { DEV_ID } from '../start/members.ts';

export type LenderAutopay = LenderAutopayConfig &
  Required<Pick<LenderAutopayConfig, 'amountCents' | 'paymentMethodId' | 'scheduleDay' | 'nextPaymentDate'>>;

export interface LenderLoan extends MortgageLoan {
  billerDirectoryId: string;
  loanAccountNumber: string;
  autopay?: LenderAutopay;
  /** Outlives the autopay, so that turning it on again can't pay a month twice. */
  lastAutopayDate?: string;
}

/** How a member pays for one home outside the network. */
export interface BillPayHome {
  kinds: PaymentHome[];
  loans: LenderLoan[];
  /** The lender draws on the account numbers. */
  isLenderGivenNumbers?: boolean;
  /** The member has had the account numbers, so whoever got them can draw, even after a disconnect. A portal needs none. */
  hasHadNumbers?: boolean;
  /** The first look at the property's portal. Its bills go on, however often the member logs in. */
  portalReadSince?: number;
}

function seedBillPay(memberId: string, unitUuid: string): BillPayHome {
  if (unitUuid === BIRCH_HOLLOW_UUID) {
    const loan: LenderLoan = {
      id: 'loan-birch-hollow',
      billerDirectoryId: 'keystone-loan-servicing',
      billerName: 'Keystone Loan Servicing',
      loanAccountNumber: '4410027358',
      loanNumberLastFour: '7358',
      suggestedPaymentCents: 1184_50 as Cents,
    };
    return { kinds: ['RPPS'], loans: [loan] };
  }
  const paysByCheck = memberId === DEV_ID && unitUuid === firstHomeUuidOf(memberId);
  return { kinds: paysByCheck ? ['CHECK'] : [], loans: [] };
}

/** By member, then by home. */
export const billPayHomes = piece('billPayHomes', (): Record<string, Record<string, BillPayHome>> => ({}));

export function billPayHomeOf(world: World, memberId: string, unitUuid: string): BillPayHome {
  const all = billPayHomes(world);
  const byHome = all[memberId] ?? {};
  all[memberId] = byHome;
  byHome[unitUuid] ??= seedBillPay(memberId, unitUuid);
  return byHome[unitUuid];
}

/** Whether a lender outside the network is paid for the home. */
export const paysLender = ({ kinds, isLenderGivenNumbers = false }: BillPayHome) =>
  kinds.includes('RPPS') || isLenderGivenNumbers;

/** Whether the member's current home has a mortgage, not rent. */
export function hasMortgage({ world, memberId }: Pick<Exchange, 'world' | 'memberId'>): boolean {
  const { uuid = '', isMortgage } = homeOf(world, memberId) ?? {};
  return isMortgage || paysLender(billPayHomeOf(world, memberId, uuid));
}

/** For a payment that isn't to the lender: beside a mortgage, it goes to the owner's association. */
export const defaultDescriptionOf = (payer: Parameters<typeof hasMortgage>[0]) =>
  hasMortgage(payer) ? 'Association dues' : 'Rent';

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
  const { home, unitUuid, billPay } = requireBillPayHome(exchange);
  const before = billPay.kinds;
  billPay.kinds = change(before);
  home.propertyManagerPaymentMethod = billPay.kinds.includes('CHECK') ? 'PHYSICAL_CHECK' : undefined;
  // Nothing may keep paying in a way that the member has disconnected.
  const wasRemoved = (kind: PaymentHome) => before.includes(kind) && !billPay.kinds.includes(kind);
  const checkAutopay = autopays(exchange.world).byUnit[unitUuid];
  if (checkAutopay && wasRemoved('CHECK')) checkAutopay.isOn = false;
  if (wasRemoved('RPPS')) billPay.loans = [];
  if (wasRemoved('VACCOUNT')) billPay.isLenderGivenNumbers = false;
  return { unitType: hasMortgage(exchange) ? 'MORTGAGE' : 'RENT', paymentMethods: billPay.kinds };
}

/** Only the account numbers can pay either. */
const purpose = z.strictObject({ unitType: z.enum(['RENT', 'MORTGAGE']).optional() });

function addKind(exchange: Exchange, { unitType }: z.infer<typeof purpose>) {
  const { billPay } = requireBillPayHome(exchange);
  const kind = kindIn(exchange);
  if (unitType === 'MORTGAGE') billPay.isLenderGivenNumbers = true;
  if (kind === 'VACCOUNT') billPay.hasHadNumbers = true;
  return changeKinds(exchange, (kinds) => [...new Set([...kinds, kind])]);
}

const PATH = '/unit/:unitUuid/checkout-settings';

export const billPayHomeRoutes: Route[] = [
  apiRoute('GET', PATH, (exchange) => changeKinds(exchange, (kinds) => kinds)),
  apiRoute('DELETE', PATH, (exchange) => changeKinds(exchange, () => [])),
  apiRoute('PUT', `${PATH}/:kind`, addKind, purpose),
  apiRoute('DELETE', `${PATH}/:kind`, (exchange) =>
    changeKinds(exchange, (kinds) => kinds.filter((kind) => kind !== kindIn(exchange))),
  ),
  apiRoute('GET', '/unit/:unitUuid/rpps-loans', (exchange) => ({
    claimedLoans: requireBillPayHome(exchange).billPay.loans.map(toMortgageLoan),
  })),
];

/** The full loan number never leaves the service. */
export const toMortgageLoan = ({
  id,
  billerName,
  loanNumberLastFour,
  suggestedPaymentCents,
}: LenderLoan): MortgageLoan => ({ id, billerName, loanNumberLastFour, suggestedPaymentCents });
