import { randomUUID } from 'node:crypto';
import type { BnplProvider } from '@core/features/payment-checkout/types';
import { formatCents } from '@core/services/format/money';
import { EASTERN_TIMEZONE } from '@core/services/time/date-time';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import { easternDayOf } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { dueOf } from '../rent/ledger.ts';
import { accountToPay, atReviewedHome, type Payer } from '../rent/pay.ts';
import {
  type Installment,
  installmentsOf,
  overTime,
  type PartnerSession,
  partnerAccountsOf,
  payOverTime,
} from './plans.ts';

const visit = z.strictObject({ token: z.string(), count: z.int().min(2).max(4).optional() });

/** A route of a partner's own service, called by its stand-in SDK. */
const partnerRoute = (
  provider: BnplProvider,
  name: string,
  handle: (payer: Payer, session: PartnerSession, count?: number) => object,
): Route => ({
  host: 'partner',
  method: 'POST',
  path: `/${provider}/${name}`,
  testOnly: true,
  body: visit,
  handle: ({ world, now, body }: Exchange<z.infer<typeof visit>>) => {
    const session = overTime(world).sessions.find((known) => known.token === body.token && known.provider === provider);
    if (!session) throw refuse({ status: 403, code: 'UNKNOWN_TOKEN' });
    const payer = { world, now, memberId: session.memberId };
    const work = () => handle(payer, session, body.count);
    // Whoever has left the home still pays back its rent.
    return session.amountCents === 0 ? work() : atReviewedHome(payer, session.unitUuid, work);
  },
});

const dayOf = ({ dueAt }: Installment) =>
  new Date(dueAt).toLocaleDateString('en-US', { month: 'short', day: 'numeric', timeZone: EASTERN_TIMEZONE });

const scheduleOf = (plan: Installment[]) =>
  Object.fromEntries(plan.map((part) => [dayOf(part), formatCents(part.amountCents)]));

function livblePlan(cents: number, count: number, now: Date) {
  const day = Number(easternDayOf(now).slice(-2));
  const laterCap = day <= 3 ? 35 : 40;
  const feeCents = Math.min(Math.ceil(cents / 1000), day === 1 ? 30 : laterCap) * 100;
  return { feeCents, plan: installmentsOf(cents, count, feeCents, now) };
}

const unpaidOf = (payer: Payer) => partnerAccountsOf(payer).livblePlan?.filter(({ isPaid }) => !isPaid) ?? [];

/** Livble never finances more than is due, and hands out a settlement that never reached Zelk instead of a second one. */
function settlementFor(payer: Payer, { amountCents: cents, unitUuid }: PartnerSession, count: number) {
  const account = accountToPay(payer);
  const unreported = overTime(payer.world).sessions.find(
    ({ settlement, ...session }) =>
      session.memberId === payer.memberId &&
      session.unitUuid === unitUuid &&
      settlement &&
      !account.payments.some(({ requestId }) => requestId === settlement.id),
  );
  if (cents > dueOf(account) - (unreported?.amountCents === cents ? 0 : (unreported?.amountCents ?? 0))) {
    throw refuse({ status: 409, code: 'BALANCE_CHANGED' });
  }
  if (unreported?.settlement && unreported.amountCents === cents) return unreported.settlement;
  return { id: randomUUID(), plan: livblePlan(cents, count, payer.now()).plan };
}

export const partnerRoutes: Route[] = [
  partnerRoute('flex', 'plan', (payer, { amountCents }) => ({
    isMember: partnerAccountsOf(payer).isFlexMember === true,
    details: scheduleOf(installmentsOf(amountCents, 2, 0, payer.now())),
  })),
  partnerRoute('flex', 'members', (payer) => {
    partnerAccountsOf(payer).isFlexMember = true;
    return {};
  }),
  partnerRoute('flex', 'payments', (payer, { id, amountCents }) => {
    const account = accountToPay(payer);
    const isRepeat = account.payments.some(({ requestId }) => requestId === id);
    if (!isRepeat && amountCents !== dueOf(account)) throw refuse({ status: 409, code: 'BALANCE_CHANGED' });
    return { id: payOverTime(payer, 'flex', amountCents, id).id };
  }),
  partnerRoute('livble', 'offer', (payer, { amountCents }) => {
    const unpaid = unpaidOf(payer);
    if (amountCents === 0 && unpaid[0]) {
      const label = `Pay ${formatCents(unpaid[0].amountCents)} now`;
      return { plans: [], repayment: { label, details: scheduleOf(unpaid) } };
    }
    const plans = [4, 3, 2].map((count) => {
      const { plan, feeCents } = livblePlan(amountCents, count, payer.now());
      const note = `${formatCents(plan[0]?.amountCents ?? 0)} today, including a fee of ${formatCents(feeCents)}`;
      return { count, title: `${count} payments`, note };
    });
    return { plans };
  }),
  partnerRoute('livble', 'settlements', (payer, session, count = 4) => {
    session.settlement ??= settlementFor(payer, session, count);
    return { settlement_id: session.settlement.id };
  }),
  partnerRoute('livble', 'repayments', (payer, session) => {
    const [next] = unpaidOf(payer);
    if (next && !session.hasRepaid) next.isPaid = true;
    session.hasRepaid = true;
    return {};
  }),
];
