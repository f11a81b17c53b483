import { randomInt } from 'node:crypto';
import { z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { isFlagOn } from '../flags/flags.ts';
import { sendMessage } from '../identity/messages.ts';
import { recordOf } from '../rent/history.ts';
import { dueOf } from '../rent/ledger.ts';
import { accountToPay, atReviewedHome, validateAmount } from '../rent/pay.ts';
import { homeOf, homesOf } from '../residence/homes.ts';
import { partnerRoutes } from './partner-routes.ts';
import { openSession, overTime, type PartnerSession, partnerAccountsOf, payOverTime } from './plans.ts';

/** The last four digits of every demo member's SSN. */
export const DEMO_SSN_LAST_FOUR = '6789';
const CODE_TRIES = 5;

const PROVIDERS = ['flex', 'livble', 'afterpay'];

const unit = { unitId: z.union([z.string(), z.number()]), leaseId: z.string(), residentId: z.string() };
const livbleCheckout = z.strictObject({ ...unit, paymentAmountCents: z.int().positive() });

const get = (path: string, handle: (exchange: Exchange) => unknown): Route => ({
  host: 'api',
  method: 'GET',
  path,
  handle,
});
const post = <Body>(path: string, body: z.ZodType<Body>, handle: (exchange: Exchange<Body>) => unknown): Route => ({
  host: 'api',
  method: 'POST',
  path,
  body,
  handle,
});

/** Opens a session for the home that the request names. */
function startSession<Body extends { unitId: string | number }>(
  exchange: Exchange<Body>,
  start: () => PartnerSession,
): PartnerSession {
  const { world, memberId, body } = exchange;
  const home = homesOf(world, memberId).connected.find(({ id }) => String(id) === String(body.unitId));
  return atReviewedHome(exchange, home?.uuid ?? '', start);
}

const unitIdOf = ({ world, memberId }: Exchange) => homeOf(world, memberId)?.id;

function startLivble(exchange: Exchange<z.infer<typeof livbleCheckout>>) {
  const accounts = partnerAccountsOf(exchange);
  if (!accounts.isSsnConfirmed) throw decline('SSN_CHALLENGE_REQUIRED', 'Confirm your SSN to continue.', 409);
  const { paymentAmountCents } = exchange.body;
  const { token, id } = startSession(exchange, () => {
    validateAmount(exchange, accountToPay(exchange), paymentAmountCents);
    return openSession(exchange, 'livble', paymentAmountCents);
  });
  accounts.isLivbleMember = true;
  return { token, livbleSessionId: id };
}

export const payOverTimeRoutes: Route[] = [
  ...partnerRoutes,
  get('/bnpl/eligibility', (exchange) => {
    const home = homeOf(exchange.world, exchange.memberId);
    const { isLivbleMember = false, isAfterpayLinked = false } = partnerAccountsOf(exchange);
    // The partners work with properties that take partial payments.
    const isServed = home?.inNetwork && home.underPaymentAllowed !== false;
    return {
      providers: isServed
        ? PROVIDERS.filter((provider) => isFlagOn(exchange.world, `app.enable-${provider}-checkout-inn`))
        : [],
      isLivbleOnboarded: isLivbleMember,
      isAfterpayLinked,
    };
  }),
  get('/bnpl/flex/account', (exchange) => ({
    unitId: partnerAccountsOf(exchange).isFlexMember ? unitIdOf(exchange) : undefined,
    pricingModel: 'CURRENT',
  })),
  post(
    '/bnpl/flex/token',
    z.strictObject({ ...unit, zelkUserId: z.string(), cardUuid: z.string().optional() }),
    (exchange) => ({
      token: startSession(exchange, () => openSession(exchange, 'flex', dueOf(accountToPay(exchange)))).token,
    }),
  ),
  get('/bnpl/livble/account', (exchange) => {
    const { livblePlan: installments = [], livbleUnitId: unitId } = partnerAccountsOf(exchange);
    const isServicing = installments.some(({ isPaid }) => !isPaid);
    return {
      livbleTenantStatus: isServicing ? 'SERVICING_RENT' : 'IDLE',
      livbleServicingDetails: isServicing ? { unitId, installments } : undefined,
      livbleWidgetPmsName: 'zelk',
      livbleWidgetSignature: `demo-${exchange.memberId}`,
    };
  }),
  post('/user/ssn-challenge', z.strictObject({ ssn: z.string().regex(/^(\d{4}|\d{9})$/) }), (exchange) => {
    if (!exchange.body.ssn.endsWith(DEMO_SSN_LAST_FOUR)) {
      throw decline('SSN_MISMATCH', `Those digits don’t match our records. Demo members use ${DEMO_SSN_LAST_FOUR}.`);
    }
    partnerAccountsOf(exchange).isSsnConfirmed = true;
  }),
  post('/bnpl/livble/onboard', livbleCheckout, startLivble),
  post('/bnpl/livble/checkout-token', livbleCheckout, startLivble),
  post('/bnpl/livble/widget-token', z.strictObject({}), (exchange) => {
    const { token, id } = openSession(exchange, 'livble', 0);
    return { token, livbleSessionId: id };
  }),
  post(
    '/bnpl/livble/session-events',
    z.strictObject({
      livbleSessionId: z.string(),
      livbleSdkEventType: z.string(),
      livbleSdkEventHistoryJsonString: z.string(),
    }),
    () => undefined,
  ),
  post(
    '/bnpl/livble/split-rent',
    z.strictObject({ livbleSessionId: z.string(), settlementId: z.string() }),
    (exchange) => {
      const { world, memberId, body } = exchange;
      const session = overTime(world).sessions.find(
        (known) => known.id === body.livbleSessionId && known.memberId === memberId,
      );
      if (session?.settlement?.id !== body.settlementId) throw refuse({ status: 404, code: 'SETTLEMENT_NOT_FOUND' });
      const { settlement, amountCents, unitUuid } = session;
      const accounts = partnerAccountsOf(exchange);
      atReviewedHome(exchange, unitUuid, () => {
        const isRepeat = accountToPay(exchange).payments.some(({ requestId }) => requestId === settlement.id);
        const payment = payOverTime(exchange, 'livble', amountCents, settlement.id);
        if (isRepeat) return payment;
        accounts.livbleUnitId = unitIdOf(exchange);
        const unpaid = accounts.livblePlan?.filter(({ isPaid }) => !isPaid) ?? [];
        accounts.livblePlan = [...unpaid, ...settlement.plan].sort((one, other) =>
          one.dueAt.localeCompare(other.dueAt),
        );
        return payment;
      });
    },
  ),
  post('/bnpl/afterpay/link', z.strictObject({ alias: z.string().min(3) }), (exchange) => {
    const { alias } = exchange.body;
    const code = String(randomInt(1_000_000)).padStart(6, '0');
    partnerAccountsOf(exchange).afterpayCode = { code, triesLeft: CODE_TRIES };
    const channel = alias.includes('@') ? 'EMAIL' : 'SMS';
    sendMessage(exchange.world, { channel, to: alias, code, text: `Your Afterpay code is ${code}.` });
  }),
  post('/bnpl/afterpay/grant', z.strictObject({ code: z.string().length(6) }), (exchange) => {
    const accounts = partnerAccountsOf(exchange);
    const sent = accounts.afterpayCode;
    if (!sent?.triesLeft) throw decline('AFTERPAY_CODE_EXPIRED', 'That code has expired. Request a new one.');
    sent.triesLeft -= 1;
    if (sent.code !== exchange.body.code)
      throw decline('AFTERPAY_CODE_WRONG', 'That code isn’t right. Check it and try again.');
    accounts.afterpayCode = undefined;
    accounts.isAfterpayLinked = true;
  }),
  post(
    '/bnpl/afterpay/payments',
    z.strictObject({ amountCents: z.int().positive(), requestId: z.string().min(8) }),
    (exchange) => {
      const { amountCents, requestId } = exchange.body;
      if (!partnerAccountsOf(exchange).isAfterpayLinked)
        throw decline('AFTERPAY_NOT_LINKED', 'Link Afterpay before you pay with it.');
      const account = accountToPay(exchange);
      const isRepeat = account.payments.some((payment) => payment.requestId === requestId);
      if (!isRepeat && amountCents !== dueOf(account)) {
        throw decline('BALANCE_CHANGED', 'Your balance has changed. Go back to the Rent tab to see what’s due.', 409);
      }
      return recordOf(payOverTime(exchange, 'afterpay', amountCents, requestId));
    },
  ),
];
