import type { DepositStatus } from '@core/features/wallet/requests';
import type { VenmoLinkedAccount, Wallet, WalletCreditCard } from '@core/features/wallet/types';
import { DAY_MS } from '../../kit/clock.ts';
import type { Exchange } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { accountOf } from '../account/world.ts';
import { enrollmentsOf } from '../restaurants/enrollment.ts';
import { ADA_ID } from '../start/members.ts';
import { accountsOf } from './accounts.ts';
import { TRAVEL_MS } from './banks.ts';

/** The two small deposits that prove an account. Their cents are the last digits of its number. */
export interface Deposits {
  arriveAt: string;
  triesLeft: number;
}

/** What the issuer of a card that was known before wants to hear. */
export interface KnownCard {
  securityCode: string;
  expirationDate: string;
  asksFor: ('CARD_NUMBER' | 'EXPIRATION_DATE' | 'POSTAL_CODE')[];
}

/** What the service keeps of a member's wallet beside the accounts themselves. */
export interface WalletFacts {
  /** By bank account. */
  deposits: Record<number, Deposits>;
  routingNumbers: Record<number, string>;
  /** By pre-fetched card. */
  knownCards: Record<number, KnownCard>;
  /** Cards whose issuer still has to agree. */
  pendingCards: WalletCreditCard[];
  /** Purchases still name them. */
  removedCards: WalletCreditCard[];
  /** By card that the member added by its number. */
  billingZips: Record<string, string>;
  linkTokens: string[];
  venmo?: VenmoLinkedAccount;
}

const makeFacts = (): WalletFacts => ({
  deposits: {},
  routingNumbers: {},
  knownCards: {},
  pendingCards: [],
  removedCards: [],
  billingZips: {},
  linkTokens: [],
});

const facts = piece(
  'wallet',
  (): Record<string, WalletFacts> => ({
    [ADA_ID]: {
      ...makeFacts(),
      deposits: { 3103: { arriveAt: new Date(Date.now() - DAY_MS).toISOString(), triesLeft: 3 } },
      knownCards: {
        2151: { securityCode: '123', expirationDate: '08/2031', asksFor: ['EXPIRATION_DATE'] },
        2152: { securityCode: '1234', expirationDate: '11/2030', asksFor: [] },
        2153: { securityCode: '4321', expirationDate: '08/2031', asksFor: [] },
      },
    },
  }),
);

type Asked = Pick<Exchange, 'world' | 'memberId'>;

export function factsOf({ world, memberId }: Asked): WalletFacts {
  const all = facts(world);
  all[memberId] ??= makeFacts();
  return all[memberId];
}

export const walletOf = ({ world, memberId }: Asked): Wallet => accountsOf(world, memberId).wallet;

/** The wallet as the app reads it: a card says which merchants know it. */
export function shownWallet(exchange: Asked): Wallet {
  const wallet = walletOf(exchange);
  const looksForCards = !accountOf(exchange.world, exchange.memberId).switchedOff.includes('INSTANT_LINK');
  return {
    ...wallet,
    preFetchedCreditCards: looksForCards ? wallet.preFetchedCreditCards : [],
    creditCards: wallet.creditCards.map((card) => ({
      ...card,
      enrollments: enrollmentsOf(exchange.world, exchange.memberId, card),
    })),
  };
}

export const depositsSent = (status: DepositStatus, now: Date): Deposits => ({
  arriveAt: new Date(now.getTime() + TRAVEL_MS[status]).toISOString(),
  triesLeft: 3,
});

/** "4321" → 43 and 21 cents. */
export const centsOf = (lastFour: string): [number, number] => [
  Number(lastFour.slice(0, 2)),
  Number(lastFour.slice(2)),
];

/** Ids go on from the highest one known, whatever it belongs or belonged to. */
export function nextId(asked: Asked): number {
  const { wallet, funds } = accountsOf(asked.world, asked.memberId);
  const { pendingCards, removedCards } = factsOf(asked);
  const cards = [...wallet.creditCards, ...wallet.preFetchedCreditCards, ...pendingCards, ...removedCards];
  // The funds of a bank account stay known when it is removed.
  return Math.max(9000, ...cards.map(({ id }) => id), ...Object.keys(funds).map(Number)) + 1;
}
