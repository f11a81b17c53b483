import { randomInt, randomUUID } from 'node:crypto';
import type { WalletCreditCard } from '@core/features/wallet/types';
import type { ZelkCard } from '@core/features/zelk-card/types';
import type { CardDesign, CardProduct, UserActionType } from '@core/features/zelk-card/vocabulary';
import { refuse } from '../../kit/answer.ts';
import { DAY_MS } from '../../kit/clock.ts';
import type { Exchange } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { CARD_HOTEL_CREDIT } from '../books/seed.ts';
import { grantCredit } from '../books/transactions.ts';
import { findMember, standings } from '../identity/people.ts';
import { CORA_ID } from '../start/members.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { nextId } from '../wallet/records.ts';
import { cardArtUrl } from './art.ts';
import { type CreditAccount, creditAccounts, type IssuedCard } from './state.ts';

const ALL_STEPS: UserActionType[] = ['SETUP_PIN', 'CONFIGURE_BANK_ACCOUNT', 'ADD_AUTHORIZED_USER', 'KNOT_LINK_CARD'];

export const randomLastFour = () => String(randomInt(1000, 10_000));

function openAccount(
  world: World,
  memberId: string,
  held: WalletCreditCard,
  fields: Partial<IssuedCard>,
): CreditAccount {
  const member = findMember(world, memberId);
  const accountId = `account-${held.id}`;
  const card: IssuedCard = {
    cardId: held.uuid,
    accountId,
    cardStatus: 'ACTIVE',
    cardProduct: held.cardProduct?.replace('ZELK_MC_CARDLESS_', '') as CardProduct,
    cardDesign: 'STANDARD_PACKAGING',
    role: 'OWNER',
    nameOnCard: member && `${member.firstName} ${member.lastName}`,
    cardNumberLast4: held.cardNumberLastFour,
    isActivated: true,
    userActions: [],
    alerts: {},
    ...fields,
  };
  return {
    accountId,
    walletId: held.id,
    openedAt: held.createTime ?? world.now().toISOString(),
    cards: [card],
    settings: { 'rewards.earn_option': 'FLEXIBLE', 'rewards.3x_category': 'DINING' },
  };
}

export function creditAccountsOf(world: World, memberId: string): CreditAccount[] {
  const all = creditAccounts(world);
  // Cora has yet to set up her card.
  const userActions = memberId === CORA_ID ? [] : ALL_STEPS;
  all[memberId] ??= accountsOf(world, memberId)
    .wallet.creditCards.filter(({ isZelkCard }) => isZelkCard)
    .map((held) => ({
      ...openAccount(world, memberId, held, { userActions: [...userActions] }),
      hotelCreditId: CARD_HOTEL_CREDIT,
    }));
  return all[memberId];
}

export function grantHotelCredit(world: World, memberId: string, account: CreditAccount) {
  const expiresAt = new Date(world.now().getTime() + 365 * DAY_MS).toISOString();
  const terms = { kind: 'HOTEL', description: '$150 hotel credit', valueCents: 150_00, expiresAt } as const;
  account.hotelCreditId = grantCredit(world, memberId, terms).id;
}

/** Opens an account for an approved applicant and puts its card, not yet activated, in their wallet. */
export function issueCard(
  world: World,
  memberId: string,
  { cardProduct, cardDesign = 'STANDARD_PACKAGING' }: { cardProduct: CardProduct; cardDesign?: CardDesign },
): CreditAccount {
  const accounts = creditAccountsOf(world, memberId);
  const { wallet } = accountsOf(world, memberId);
  const id = nextId({ world, memberId });
  const held: WalletCreditCard = {
    id,
    uuid: randomUUID(),
    alias: 'Zelk Card',
    brand: 'MASTERCARD',
    cardNumber: `tok_${id}`,
    cardNumberLastFour: randomLastFour(),
    issuer: 'cardless',
    isZelkCard: true,
    cardProduct: `ZELK_MC_CARDLESS_${cardProduct}`,
    role: 'OWNER',
    createTime: world.now().toISOString(),
    imageUrl: cardProduct === 'SAPREL' ? undefined : cardArtUrl(cardProduct, cardDesign),
  };
  wallet.creditCards.push(held);
  const account = openAccount(world, memberId, held, { cardDesign, isActivated: false });
  accounts.push(account);
  if (cardProduct !== 'SAPREL') grantHotelCredit(world, memberId, account);
  const standing = standings(world)[memberId];
  if (standing) {
    standing.cardIssuer = 'Cardless';
    standing.groups = [...new Set(['Cardholders', ...standing.groups])];
  }
  return account;
}

/** The card that a route's `:cardId` names, if it is on one of the member's accounts. */
export function cardOf({ world, memberId, params }: Pick<Exchange, 'world' | 'memberId' | 'params'>) {
  for (const account of creditAccountsOf(world, memberId)) {
    const card = account.cards.find(({ cardId, formerIds = [] }) =>
      [cardId, ...formerIds].includes(params.cardId ?? ''),
    );
    if (card) return { account, card };
  }
  throw refuse({ status: 404, code: 'NO_CARD_FOUND' });
}

export const shownCard = ({ userActions, alerts, formerIds, ...card }: IssuedCard): ZelkCard => ({
  ...card,
  cardImageUrl: cardArtUrl(card.cardProduct, card.cardDesign),
});
