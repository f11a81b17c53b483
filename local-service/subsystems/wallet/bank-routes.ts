import { randomUUID } from 'node:crypto';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { type Cents, formatCents } from '@core/services/format/money';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { sendMessage } from '../identity/messages.ts';
import { findMember } from '../identity/people.ts';
import { accountsOf } from './accounts.ts';
import { bankOf, isRoutingNumber } from './banks.ts';
import { centsOf, depositsSent, factsOf, nextId, shownWallet, walletOf } from './records.ts';

/** Enough for a month's rent. */
const LINKED_ACCOUNT_FUNDS_CENTS = 4_250_00;

const manualAccount = z.strictObject({
  account: z.strictObject({
    achRouting: z.string().regex(/^\d{9}$/),
    achAccount: z.string().regex(/^\d{5,17}$/),
    subtype: z.enum(['checking', 'savings']),
    nickname: z.string().min(1).max(60),
  }),
});

const shared = z.strictObject({ id: z.string(), name: z.string(), mask: z.string(), subtype: z.string() });

const sharedAccounts = z.strictObject({
  publicToken: z.string(),
  selectedAccount: shared.optional(),
  selectedAccounts: z.array(shared).min(1),
  plaidAccountIds: z.array(z.string()).min(1),
  institutionId: z.string(),
  institutionName: z.string(),
  prevAttemptAccountId: z.string().nullable(),
  flowType: z.enum(['CREATE', 'UPDATE']),
});

const edit = z.strictObject({
  name: z.string().trim().min(1).max(60).optional(),
  defaultAccount: z.literal(true).optional(),
});
const amounts = z.strictObject({ firstAmount: z.int().min(0).max(99), secondAmount: z.int().min(0).max(99) });
const linkRequest = z.strictObject({ flowType: z.enum(['CREATE', 'UPDATE']), accountId: z.string().optional() });

const alreadyLinked = () =>
  refuse({ status: 409, code: 'DUPLICATE_BANK_ACCOUNT', message: 'This account is already in your wallet.' });

type Asked = Pick<Exchange, 'world' | 'memberId' | 'params' | 'now'>;

function accountOf(exchange: Asked): WalletBankAccount {
  const found = walletOf(exchange).bankAccounts.find(({ id }) => String(id) === exchange.params.accountId);
  if (!found) throw refuse({ status: 404, code: 'BANK_ACCOUNT_NOT_FOUND' });
  return found;
}

/** One account is the default one, as soon as there is one that can pay. */
function ensureDefault(exchange: Asked) {
  const { bankAccounts } = walletOf(exchange);
  if (bankAccounts.some(({ defaultAccount }) => defaultAccount)) return;
  const next = bankAccounts.find(({ verificationStatus }) => verificationStatus === 'VERIFIED');
  if (next) next.defaultAccount = true;
}

type NewAccount = Omit<WalletBankAccount, 'id' | 'accountId' | 'defaultAccount'>;

function add(exchange: Asked, account: NewAccount, achRouting?: string) {
  const wallet = walletOf(exchange);
  const { routingNumbers } = factsOf(exchange);
  // Accounts at two banks may end alike. One that its bank has shared has no routing number here.
  const isElsewhere = ({ id }: WalletBankAccount) => achRouting && (routingNumbers[id] ?? achRouting) !== achRouting;
  const isSame = (known: WalletBankAccount) => known.achAccount === account.achAccount && !isElsewhere(known);
  if (wallet.bankAccounts.some(isSame)) throw alreadyLinked();
  const added = { ...account, id: nextId(exchange), accountId: randomUUID(), defaultAccount: false };
  wallet.bankAccounts.push(added);
  ensureDefault(exchange);
  accountsOf(exchange.world, exchange.memberId).funds[added.id] = LINKED_ACCOUNT_FUNDS_CENTS;
  return added;
}

function addByHand({ body, ...exchange }: Exchange<z.infer<typeof manualAccount>>) {
  const { achRouting, achAccount, nickname } = body.account;
  const { proof, isLinkable } = bankOf(achRouting);
  const account: NewAccount = {
    name: nickname,
    achAccount: achAccount.slice(-4),
    verificationStatus: proof === 'VERIFIED' ? 'VERIFIED' : 'UNVERIFIED',
    bankAccountSource: 'MANUALLY_LINKED',
    isPlaidLinkEligible: isLinkable,
  };
  const added = add(exchange, account, achRouting);
  factsOf(exchange).routingNumbers[added.id] = achRouting;
  return { id: added.id, verificationStatus: added.verificationStatus };
}

function addShared({ body, ...exchange }: Exchange<z.infer<typeof sharedAccounts>>) {
  const { linkTokens } = factsOf(exchange);
  const token = linkTokens.find((known) => body.publicToken.startsWith(`public.${known}.`));
  if (!token) throw refuse({ status: 400, code: 'INVALID_PUBLIC_TOKEN' });
  linkTokens.splice(linkTokens.indexOf(token), 1);

  if (body.flowType === 'UPDATE') {
    delete accountOf({ ...exchange, params: { accountId: body.prevAttemptAccountId ?? '' } }).plaidErrorCode;
    return;
  }
  // An account that was typed in and never proved makes way for the one that its bank vouches for.
  const wallet = walletOf(exchange);
  const others = wallet.bankAccounts.filter(
    ({ id, verificationStatus }) => String(id) !== body.prevAttemptAccountId || verificationStatus === 'VERIFIED',
  );
  const isKnown = ({ mask }: { mask: string }) => others.some(({ achAccount }) => achAccount === mask);
  if (body.selectedAccounts.some(isKnown)) throw alreadyLinked();
  wallet.bankAccounts = others;
  for (const { name, mask } of body.selectedAccounts) {
    add(exchange, {
      name,
      achAccount: mask,
      verificationStatus: 'VERIFIED',
      bankAccountSource: 'PLAID',
      isPlaidLinkEligible: true,
    });
  }
}

function confirm(exchange: Asked, { firstAmount, secondAmount }: z.infer<typeof amounts>) {
  const account = accountOf(exchange);
  const deposits = factsOf(exchange).deposits[account.id];
  const refused = (errorCode: string) => ({ verificationStatus: account.verificationStatus, errorCode });
  if (!deposits || new Date(deposits.arriveAt) > exchange.now()) return refused('DEPOSITS_NOT_ARRIVED');
  if (deposits.triesLeft === 0) return refused('TOO_MANY_ATTEMPTS');

  const sent = centsOf(account.achAccount);
  if (![`${sent}`, `${[...sent].reverse()}`].includes(`${[firstAmount, secondAmount]}`)) {
    deposits.triesLeft -= 1;
    return refused(deposits.triesLeft === 0 ? 'TOO_MANY_ATTEMPTS' : 'INCORRECT_AMOUNTS');
  }
  account.verificationStatus = 'VERIFIED';
  ensureDefault(exchange);
  return { verificationStatus: 'VERIFIED' };
}

/** Nobody can look at the statement of an invented account, so its bank writes to the member. */
function announceDeposits({ world, memberId }: Asked, { achAccount }: WalletBankAccount) {
  const to = findMember(world, memberId)?.phoneNumber;
  const [first, second] = centsOf(achAccount).map((cents) => formatCents(cents as Cents));
  // The app names the business days that they take in life.
  const text = `Your bank: Two deposits from Zelk, ${first} and ${second}, are on their way to your account ending in ${achAccount}. In this demo you won’t wait more than a minute for them.`;
  if (to) sendMessage(world, { channel: 'SMS', to, text });
}

function sendDeposits(exchange: Asked) {
  const account = accountOf(exchange);
  const facts = factsOf(exchange);
  const { proof } = bankOf(facts.routingNumbers[account.id] ?? '');
  if (account.verificationStatus === 'VERIFIED') return 'VERIFIED';
  account.verificationStatus = proof;
  ensureDefault(exchange);
  if (proof === 'VERIFIED' || facts.deposits[account.id]) return proof;
  facts.deposits[account.id] = depositsSent(proof, exchange.now());
  announceDeposits(exchange, account);
  return proof;
}

export const bankRoutes: Route[] = [
  { host: 'api', method: 'GET', path: '/wallet', handle: shownWallet },
  { host: 'api', method: 'POST', path: '/wallet/bank-accounts', body: manualAccount, handle: addByHand },
  {
    host: 'api',
    method: 'PATCH',
    path: '/wallet/bank-accounts/:accountId',
    body: edit,
    handle: (exchange: Exchange<z.infer<typeof edit>>) => {
      const account = accountOf(exchange);
      if (exchange.body.name) account.name = exchange.body.name;
      if (!exchange.body.defaultAccount) return;
      for (const other of walletOf(exchange).bankAccounts) other.defaultAccount = other === account;
    },
  },
  {
    host: 'api',
    method: 'DELETE',
    path: '/wallet/bank-accounts/:accountId',
    handle: (exchange) => {
      const account = accountOf(exchange);
      const wallet = walletOf(exchange);
      wallet.bankAccounts = wallet.bankAccounts.filter((known) => known !== account);
      ensureDefault(exchange);
    },
  },
  { host: 'api', method: 'POST', path: '/wallet/bank-accounts/:accountId/micro-deposits', handle: sendDeposits },
  {
    host: 'api',
    method: 'POST',
    path: '/wallet/bank-accounts/:accountId/micro-deposits/verification',
    body: amounts,
    handle: (exchange: Exchange<z.infer<typeof amounts>>) => confirm(exchange, exchange.body),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/plaid/link-token',
    body: linkRequest,
    handle: (exchange: Exchange<z.infer<typeof linkRequest>>) => {
      const linkToken = `link-${randomUUID()}`;
      factsOf(exchange).linkTokens.push(linkToken);
      return { linkToken };
    },
  },
  { host: 'api', method: 'POST', path: '/plaid/account', body: sharedAccounts, handle: addShared },
  {
    host: 'api',
    method: 'GET',
    path: '/plaid/hosted-link/status',
    handle: (exchange) => ({ status: factsOf(exchange).linkTokens.length > 0 ? 'PENDING' : 'COMPLETED' }),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/plaid/account/:accountId/refresh-item-status',
    handle: (exchange) => {
      delete accountOf(exchange).plaidErrorCode;
    },
  },
  {
    host: 'api',
    method: 'GET',
    path: '/user-bank/institution/:routingNumber',
    handle: ({ params }) => ({ isSupported: bankOf(params.routingNumber ?? '').isLinkable }),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/user-bank/bank/:routingNumber/name',
    handle: ({ params }) => {
      const routingNumber = params.routingNumber ?? '';
      if (isRoutingNumber(routingNumber)) return { name: bankOf(routingNumber).name };
      throw refuse({ status: 400, code: 'MODERN_TREASURY_BANK_ACCOUNT_CHECK' });
    },
  },
];
