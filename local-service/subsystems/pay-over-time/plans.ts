import { randomUUID } from 'node:crypto';
import type { BnplProvider } from '@core/features/payment-checkout/types';
import type { ResidentUnit } from '@core/features/residence/types';
import { DAY_MS } from '../../kit/clock.ts';
import { piece } from '../../kit/world.ts';
import type { RentPayment } from '../rent/ledger.ts';
import { accountToPay, bookOutsidePayment, type Payer, validateAmount } from '../rent/pay.ts';
import { settle } from '../rent/settle.ts';
import { homeOf } from '../residence/homes.ts';

export interface Installment {
  amountCents: number;
  dueAt: string;
  isPaid: boolean;
}

export interface PartnerAccounts {
  isFlexMember?: boolean;
  isSsnConfirmed?: boolean;
  isLivbleMember?: boolean;
  livblePlan?: Installment[];
  /** Whose rent the plan paid. */
  livbleUnitId?: ResidentUnit['id'];
  isAfterpayLinked?: boolean;
  afterpayCode?: { code: string; triesLeft: number };
}

/** A visit to a partner's SDK, which knows the member by the token alone. */
export interface PartnerSession {
  id: string;
  token: string;
  provider: BnplProvider;
  memberId: string;
  /** The home that the partner pays for. */
  unitUuid: string;
  /** Zero for a visit that only repays. */
  amountCents: number;
  hasRepaid?: boolean;
  settlement?: { id: string; plan: Installment[] };
}

export const overTime = piece('payOverTime', () => ({
  accounts: {} as Record<string, PartnerAccounts>,
  sessions: [] as PartnerSession[],
}));

export function partnerAccountsOf({ world, memberId }: Pick<Payer, 'world' | 'memberId'>): PartnerAccounts {
  const { accounts } = overTime(world);
  accounts[memberId] ??= {};
  // Livble collects each installment on its due date.
  const now = world.now().toISOString();
  for (const installment of accounts[memberId].livblePlan ?? []) installment.isPaid ||= installment.dueAt <= now;
  return accounts[memberId];
}

export function openSession({ world, memberId }: Payer, provider: BnplProvider, amountCents: number): PartnerSession {
  const unitUuid = homeOf(world, memberId)?.uuid ?? '';
  const session = { id: randomUUID(), token: randomUUID(), provider, memberId, unitUuid, amountCents };
  overTime(world).sessions.push(session);
  return session;
}

/** Equal parts over four weeks. The first is paid at once and carries the fee and any odd cents. */
export function installmentsOf(cents: number, count: number, feeCents: number, now: Date): Installment[] {
  const part = Math.floor(cents / count);
  return Array.from({ length: count }, (_, index) => ({
    amountCents: index === 0 ? cents - part * (count - 1) + feeCents : part,
    dueAt: new Date(now.getTime() + index * Math.floor(28 / count) * DAY_MS).toISOString(),
    isPaid: index === 0,
  }));
}

/** The partner pays the property, once per `requestId`, and collects from the member by itself. */
export function payOverTime(payer: Payer, provider: BnplProvider, amountCents: number, requestId: string): RentPayment {
  settle(payer.world, payer.now());
  const account = accountToPay(payer);
  const existing = account.payments.find((payment) => payment.requestId === requestId);
  if (existing) return existing;
  validateAmount(payer, account, amountCents);
  return bookOutsidePayment(payer, account, {
    requestId,
    amountCents,
    method: { moneyAccountType: 'BNPL', bnplPaymentDetails: { bnplProvider: provider.toUpperCase() } },
    flow: 'IN_NETWORK_BNPL',
    isBank: false,
  });
}
