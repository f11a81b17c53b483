/** Moves a balance from another issuer's card onto the Zelk Card. Of that card's number only the last four are kept. */
import { createHmac, randomUUID } from 'node:crypto';
import type { BalanceTransferRail, BalanceTransferStatus } from '@core/features/zelk-card/vocabulary';
import { roundTo } from '@core/services/format/decimals';
import { z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import { DAY_MS, MINUTE_MS } from '../../kit/clock.ts';
import type { Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { charge } from '../books/transactions.ts';
import { ADA_ID, CORA_ID } from '../start/members.ts';
import { accountSummaryOf, centsOfMoney, money, purchaseAprOf } from './account.ts';
import { type CardExchange, cardRoute } from './card-route.ts';
import { institutionIconRoute, institutionsOf } from './institutions.ts';
import { dollarAmount } from './payment-routes.ts';
import { cardNumberOf } from './secrets.ts';

const MIN_CENTS = 100_00;
const PRIME_RATE_PCT = 6.75;
const STANDARD = { plan: 'PLAN_STANDARD', aprPct: 0, feePct: 3, durationMonths: 15 };
const NO_FEE = { plan: 'PLAN_A10_M12_F0', aprPct: 10, feePct: 0, durationMonths: 12 };

interface Payee {
  creditorInstitutionName: string;
  payeeCardNetwork: string;
  payeeLast4: string;
  rail: BalanceTransferRail;
}

interface Transfer extends Payee {
  balanceTransferId: string;
  idempotencyKey?: string;
  cents: number;
  feeCents: number;
  createdAt: string;
  hasFailed?: boolean;
}

const state = piece('balance-transfers', (world) => ({
  secret: randomUUID(),
  /** By member id, then institution id. */
  payees: {} as Record<string, Map<string, Payee>>,
  /** By member id, newest first. */
  transfers: {
    [ADA_ID]: [
      {
        balanceTransferId: 'transfer-1',
        creditorInstitutionName: 'Discover',
        payeeCardNetwork: 'Discover',
        payeeLast4: '3056',
        rail: 'CHECK',
        cents: 850_00,
        feeCents: 0,
        createdAt: new Date(world.now().getTime() - 96 * DAY_MS).toISOString(),
        hasFailed: true,
      },
    ],
  } as Record<string, Transfer[]>,
  missedNames: [] as string[],
}));

/** After the promotion, a transfer costs what purchases do. */
function ratesOf({ account }: CardExchange) {
  const goToAprPct = purchaseAprOf(account);
  return { goToAprPct, goToAprMargin: roundTo(goToAprPct - PRIME_RATE_PCT, 2) };
}

const offerOf = ({ memberId }: CardExchange) => (memberId === CORA_ID ? NO_FEE : STANDARD);
const feeOf = (exchange: CardExchange, cents: number) => Math.round((cents * offerOf(exchange).feePct) / 100);
const transfersOf = ({ world, memberId }: CardExchange) => state(world).transfers[memberId] ?? [];

/** The amount and its fee must both fit in the available credit. */
function standingOf(exchange: CardExchange) {
  const { world, memberId, account, card } = exchange;
  const { availableCredit, overdueAmount, accountStatus } = accountSummaryOf(world, memberId, account);
  const maxCents = Math.max(0, Math.floor((centsOfMoney(availableCredit) * 100) / (100 + offerOf(exchange).feePct)));
  const isInGoodStanding = accountStatus === 'ACTIVE' && !overdueAmount?.amount;
  return { maxCents, eligible: card.role === 'OWNER' && isInGoodStanding && maxCents >= MIN_CENTS };
}

function summary(exchange: CardExchange) {
  const { eligible, maxCents } = standingOf(exchange);
  const rates = ratesOf(exchange);
  const now = exchange.now();
  const noonOf = (months: number, day: number) =>
    new Date(Date.UTC(now.getUTCFullYear(), now.getUTCMonth() + months, day, 12)).toISOString();
  return {
    eligible,
    offers: [{ ...offerOf(exchange), goToAprPct: rates.goToAprPct, createdAt: noonOf(0, 1), expiresAt: noonOf(2, 0) }],
    ...rates,
    minAmount: money(MIN_CENTS),
    maxAmount: money(maxCents),
  };
}

const lookup = z.strictObject({ lookupKeyType: z.literal('CARD_NUMBER'), cardNumber: z.string().regex(/^\d{13,19}$/) });

/** Reached only through the vault. An institution's id stands for it together with the card that was looked up. */
export function lookUpInstitution({ world, memberId, account, body }: CardExchange) {
  const cardNumber = lookup.safeParse(body).data?.cardNumber;
  if (!cardNumber) throw refuse({ status: 400, code: 'INVALID_CARD_NUMBER' });
  if (account.cards.some((card) => cardNumberOf(card) === cardNumber))
    return { institutions: [{ institutionId: 'zelk', name: 'Zelk', isSupported: false }] };

  const { payees, secret } = state(world);
  const known = payees[memberId] ?? new Map<string, Payee>();
  payees[memberId] = known;
  const institutions = institutionsOf(cardNumber).map(({ name, address, network, rail }) => {
    const institutionId = createHmac('sha256', secret).update(`${cardNumber} ${address}`).digest('hex').slice(0, 32);
    const payeeLast4 = cardNumber.slice(-4);
    known.set(institutionId, { creditorInstitutionName: name, payeeCardNetwork: network, payeeLast4, rail });
    return { institutionId, name, address, isSupported: true };
  });
  return { institutions };
}

const terms = z.strictObject({
  plan: z.string(),
  amount: z.strictObject({ amount: dollarAmount, currencyCode: z.literal('USD') }),
});
const order = terms.extend({ institutionId: z.string(), idempotencyKey: z.string().min(1) });

function preview(exchange: CardExchange<z.infer<typeof terms>>) {
  const { feePct, aprPct, durationMonths } = offerOf(exchange);
  return {
    ...ratesOf(exchange),
    feePct,
    planDetails: { feePct, promoAprPct: aprPct, promoDurationMonths: durationMonths },
  };
}

function statusOf({ createdAt, hasFailed }: Transfer, now: Date): BalanceTransferStatus {
  if (hasFailed) return 'FAILED';
  const age = now.getTime() - Date.parse(createdAt);
  if (age < MINUTE_MS) return 'CREATED';
  return age < 3 * DAY_MS ? 'INITIATED' : 'POSTED';
}

function shown(transfer: Transfer, now: Date) {
  const { cents, feeCents, hasFailed, ...rest } = transfer;
  return { ...rest, amount: money(cents), status: statusOf(transfer, now) };
}

function createTransfer(exchange: CardExchange<z.infer<typeof order>>) {
  const { world, memberId, account, card, body, now } = exchange;
  const { eligible, maxCents } = standingOf(exchange);
  const payee = state(world).payees[memberId]?.get(body.institutionId);
  const cents = centsOfMoney(body.amount);
  if (!card.isActivated) throw decline('CARD_NOT_ACTIVE', 'Activate your card before you transfer a balance.');
  if (!eligible || body.plan !== offerOf(exchange).plan)
    throw decline('NOT_ELIGIBLE', 'This offer is no longer available.');
  if (!payee) throw decline('PAYEE_NOT_FOUND', 'Please enter the card you’re transferring from again.', 404);
  if (cents < MIN_CENTS) throw decline('AMOUNT_TOO_LOW', 'Transfers start at $100.');
  if (cents > maxCents)
    throw decline('AMOUNT_TOO_HIGH', 'This transfer and its fee are more than your available credit.');

  const feeCents = feeOf(exchange, cents);
  // "PAYMENT" keeps it out of spending charts and status progress: it pays off another card.
  const bill = (description: string, totalCents: number) =>
    charge(world, memberId, {
      description,
      category: 'PAYMENT',
      totalCents,
      tenders: { card: { id: account.walletId, cents: totalCents } },
    });
  const { id } = bill(`Balance transfer from ${payee.creditorInstitutionName}`, cents);
  if (feeCents > 0) bill('Balance transfer fee', feeCents);

  const { idempotencyKey } = body;
  const transfer = { ...payee, balanceTransferId: id, idempotencyKey, cents, feeCents, createdAt: now().toISOString() };
  state(world).transfers[memberId] = [transfer, ...transfersOf(exchange)];
  return shown(transfer, now());
}

export const balanceTransferRoutes: Route[] = [
  institutionIconRoute,
  cardRoute('GET', '/balance-transfers/summary', summary),
  cardRoute('GET', '/balance-transfers', (exchange) => ({
    transfers: transfersOf(exchange).map((transfer) => shown(transfer, exchange.now())),
  })),
  cardRoute('POST', '/balance-transfers/preview', preview, terms),
  cardRoute('POST', '/balance-transfers', createTransfer, order),
  cardRoute(
    'POST',
    '/balance-transfers/lookup-institution/reported-misses',
    ({ world, body }) => void state(world).missedNames.push(body.institutionName),
    z.strictObject({ institutionName: z.string().min(1) }),
  ),
];
