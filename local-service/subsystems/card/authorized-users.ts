/** The issuer creates an invited user a second after the invitation is sent; an adult accepts it two minutes later. */

import { randomUUID } from 'node:crypto';
import type { AuthorizedUserInvitation } from '@core/features/zelk-card/authorized-user-types';
import { z } from 'zod';
import { decline } from '../../kit/answer.ts';
import { DAY_MS, isThisMonth, MINUTE_MS } from '../../kit/clock.ts';
import type { Route } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { isSettled } from '../books/balances.ts';
import { sendMessage } from '../identity/messages.ts';
import { ADA_ID } from '../start/members.ts';
import { cardLinesOf, centsOfMoney, money } from './account.ts';
import { hasTurned } from './applications.ts';
import { cardArtUrl, DESIGNS } from './art.ts';
import { type CardExchange, cardRoute } from './card-route.ts';
import { cardOf, randomLastFour } from './cards.ts';
import type { CreditAccount, IssuedCard } from './state.ts';

/**
 * Counts unsent invitations as well as sent ones.
 */
const MAX_USERS = 5;
/**
 * Both delays run from sentAt and are applied on reading, in shown. No timer changes an
 * invitation.
 */
const CREATED_AFTER_MS = 1000;
const ACCEPTED_AFTER_MS = 2 * MINUTE_MS;

/**
 * The card and status are left out because shown derives them from cardId, sentAt and the current
 * time.
 */
export interface StoredInvitation extends Omit<AuthorizedUserInvitation, 'physicalCard' | 'status'> {
  /**
   * Epoch milliseconds. As long as it is undefined, the invitation is unsent and can still be
   * revised.
   */
  sentAt?: number;
  cardId?: string;
  /** The entries in the owner's books that were charged with this user's card. */
  purchaseIds?: string[];
}

/** By member and account. */
const invitations = piece('card-invitations', (): Record<string, StoredInvitation[]> => ({}));

interface Owner {
  world: World;
  memberId: string;
  account: CreditAccount;
}

/**
 * Creates the card and links it to the invitation, changing both the account and the invitation.
 * The edition is that of the account's first card.
 */
function issueUserCard(account: CreditAccount, invitation: StoredInvitation, sentAt: number): IssuedCard {
  const { firstName, lastName, role, cardDesign = 'STANDARD_PACKAGING' } = invitation;
  const card: IssuedCard = {
    cardId: randomUUID(),
    accountId: account.accountId,
    cardStatus: 'ACTIVE',
    cardProduct: account.cards[0]?.cardProduct ?? 'SAPREL',
    cardDesign,
    role,
    nameOnCard: `${firstName} ${lastName}`,
    cardNumberLast4: randomLastFour(),
    isActivated: false,
    userActions: [],
    alerts: {},
  };
  Object.assign(invitation, { cardId: card.cardId, cardlessUserUuid: randomUUID(), sentAt });
  // Added at the end, so the owner's card stays first. checkActivation and the edition above both
  // read cards[0] as the owner's.
  account.cards.push(card);
  return card;
}

const DEMO_USER_MERCHANTS = ['linas-pantry', 'corner-cup', 'tidy-home'];

/** Ada's partner has long had a card, and made her account's past purchases at a few merchants. */
function demoInvitations({ world, memberId, account }: Owner): StoredInvitation[] {
  if (memberId !== ADA_ID) return [];
  const invitation: StoredInvitation = {
    invitationId: 'invitation-1',
    firstName: 'Luca',
    lastName: 'Ferraro',
    dateOfBirth: '1991-09-23',
    email: 'luca@zelk.test',
    role: 'PARTNER',
    permissions: { canMakePurchases: true, rewardsRecipient: 'OWNER' },
    purchaseIds: cardLinesOf(world, memberId, account)
      .filter(({ entry }) => entry.id.includes('-purchase-') && DEMO_USER_MERCHANTS.includes(entry.merchantId ?? ''))
      .map(({ entry }) => entry.id),
  };
  // A sending date a year back puts the invitation well past both delays, so it shows as ACCEPTED
  // with its card at once.
  issueUserCard(account, invitation, world.now().getTime() - 365 * DAY_MS).isActivated = true;
  return [invitation];
}

function invitationsOf(owner: Owner) {
  const { world, memberId, account } = owner;
  const all = invitations(world);
  const key = `${memberId}/${account.accountId}`;
  // Filled on first use and then kept. demoInvitations adds a card to the account, so running it
  // on each read would pile up cards.
  all[key] ??= demoInvitations(owner);
  return all[key];
}

/** The owner's card, then those of the account's authorized users. */
export function cardsOf(owner: Owner): IssuedCard[] {
  // Her partner's is there once Ada's invitations are.
  invitationsOf(owner);
  return owner.account.cards;
}

/** The names of the authorized users who made a purchase, by its id. */
export const findPurchasers = (owner: Owner) =>
  new Map(
    invitationsOf(owner).flatMap(({ firstName, lastName, purchaseIds = [] }) =>
      purchaseIds.map((id) => [id, `${firstName} ${lastName}`] as const),
    ),
  );

/**
 * Looks the card up through cardOf by putting the invitation's cardId in place of the request's
 * own params. An unsent invitation has no card.
 */
const userCardOf = (exchange: CardExchange, { cardId }: StoredInvitation): IssuedCard | undefined =>
  cardId ? cardOf({ ...exchange, params: { cardId } }).card : undefined;

/**
 * Adds up the user's purchases of the current month that have settled. Pending ones don't count
 * toward the spending shown or the limit.
 */
function settledCentsThisMonth({ world, memberId, account }: Owner, { purchaseIds = [] }: StoredInvitation) {
  return cardLinesOf(world, memberId, account)
    .filter(
      ({ entry }) => purchaseIds.includes(entry.id) && isThisMonth(world.now(), entry.at) && isSettled(world, entry),
    )
    .reduce((total, { cents }) => total + cents, 0);
}

/**
 * Works out what the owner sees from the time since sending. For a partner, half a second in is
 * PENDING without a card, one second in is PENDING with the card, and two minutes in is ACCEPTED.
 * A child is ACCEPTED at once, but the card still takes the first second.
 */
function shown(exchange: CardExchange, stored: StoredInvitation): AuthorizedUserInvitation {
  const { sentAt, cardId, cardlessUserUuid, purchaseIds, ...invitation } = stored;
  const card = userCardOf(exchange, stored);
  if (sentAt === undefined || !card) return { ...invitation, status: 'UNSENT' };
  const age = exchange.now().getTime() - sentAt;
  const status = invitation.role === 'CHILD' || age >= ACCEPTED_AFTER_MS ? 'ACCEPTED' : 'PENDING';
  if (age < CREATED_AFTER_MS) return { ...invitation, status };
  const { cardProduct, cardDesign, cardNumberLast4, isActivated } = card;
  const spentCents = settledCentsThisMonth(exchange, stored);
  return {
    ...invitation,
    status,
    cardlessUserUuid,
    physicalCard: {
      cardId: card.cardId,
      cardProduct,
      cardNumberLast4,
      isActivated,
      cardArtUrl: cardArtUrl(cardProduct, cardDesign),
    },
    // A replacement that isn't activated yet has the purchases of the card before.
    currentMonthSettledSpend: isActivated || spentCents > 0 ? money(spentCents) : undefined,
  };
}

/**
 * Searches only the invitations of this member and account, so an id from another account gets a
 * 404.
 */
function invitationOf(exchange: CardExchange): StoredInvitation {
  const found = invitationsOf(exchange).find(({ invitationId }) => invitationId === exchange.params.invitationId);
  if (!found) throw decline('INVITATION_NOT_FOUND', 'We couldn’t find this authorized user.', 404);
  return found;
}

const person = z.strictObject({
  firstName: z.string().min(1).max(50),
  lastName: z.string().min(1).max(50),
  dateOfBirth: z.iso.date(),
  email: z.email().optional(),
  role: z.enum(['CHILD', 'PARTNER']),
  cardDesign: z.enum(['STANDARD_PACKAGING', 'MIRROR']).optional(),
});
type PersonExchange = CardExchange<z.infer<typeof person>>;

/**
 * Shared by creating and updating, so both keep the same rules. The finish is checked against the
 * edition of the card in the request, since the user's card gets the account's edition.
 */
function checkPerson({ now, card, body }: PersonExchange) {
  if (!hasTurned(13, body.dateOfBirth, now()))
    throw decline('UNDER_AGE', 'Authorized users must be at least 13 years old.');
  if (body.role === 'PARTNER' && !body.email) throw decline('EMAIL_REQUIRED', 'Enter their email address.');
  if (body.cardDesign && !DESIGNS[card.cardProduct].includes(body.cardDesign))
    throw decline('DESIGN_UNAVAILABLE', 'That design isn’t available.');
}

/**
 * Ignores upper and lower case: Ana Diaz and ANA DIAZ, both born 2001-04-05, give
 * ana,diaz,2001-04-05 and count as one person.
 */
const identityOf = ({ firstName, lastName, dateOfBirth }: z.infer<typeof person> | StoredInvitation) =>
  [firstName, lastName, dateOfBirth].join().toLowerCase();

function revise(invitation: StoredInvitation, body: z.infer<typeof person>) {
  if (invitation.sentAt !== undefined)
    throw decline('ALREADY_INVITED', `${invitation.firstName} has already been added to your card.`, 409);
  // The email is blanked first, so leaving it out removes the earlier one. A cardDesign that is
  // left out keeps its earlier value, as do the id and permissions.
  Object.assign(invitation, { email: undefined }, body);
  return { invitationId: invitation.invitationId };
}

/** A person has one invitation, so a repeat after a lost response takes no second place. */
function createInvitation(exchange: PersonExchange) {
  checkPerson(exchange);
  const all = invitationsOf(exchange);
  const earlier = all.find((invitation) => identityOf(invitation) === identityOf(exchange.body));
  // Comes before the count, so repeating the fifth person's invitation isn't refused as a sixth.
  // If that invitation has already been sent, revise answers with a 409.
  if (earlier) return revise(earlier, exchange.body);
  if (all.length >= MAX_USERS) throw decline('TOO_MANY_USERS', 'You can have up to five authorized users.', 409);
  const invitationId = randomUUID();
  all.push({ ...exchange.body, invitationId, permissions: { canMakePurchases: true, rewardsRecipient: 'OWNER' } });
  return { invitationId };
}

function updateInvitation(exchange: PersonExchange) {
  checkPerson(exchange);
  return revise(invitationOf(exchange), exchange.body);
}

export function sendInvitations(exchange: CardExchange) {
  const { world, now, account, card: ownerCard } = exchange;
  // Only unsent invitations are taken, and issueUserCard gives each a sentAt, so a second call
  // issues no more cards and sends no more emails.
  for (const invitation of invitationsOf(exchange).filter(({ sentAt }) => sentAt === undefined)) {
    const { email, role } = invitation;
    issueUserCard(account, invitation, now().getTime());
    const text = `${ownerCard.nameOnCard} invited you to be an authorized user on their Zelk Card.`;
    // A child gets a card but no email, even if an address was entered.
    if (email && role === 'PARTNER') sendMessage(world, { channel: 'EMAIL', to: email, text });
    // The set keeps the action listed once, however many invitations go out. With nothing to send,
    // it isn't added.
    ownerCard.userActions = [...new Set([...ownerCard.userActions, 'ADD_AUTHORIZED_USER' as const])];
  }
}

/**
 * Null removes a limit, while leaving the field out keeps the saved one. Zero is refused.
 */
const limit = z.strictObject({ amount: z.number().positive(), currencyCode: z.literal('USD') }).nullable();
const permissions = z
  .strictObject({
    canMakePurchases: z.boolean(),
    monthlyLimit: limit,
    transactionLimit: limit,
    rewardsRecipient: z.enum(['OWNER', 'AUTHORIZED_USER']),
  })
  .partial();

/**
 * Every check comes before the first change, so a refused request leaves both the invitation and
 * the card as they were.
 */
function savePermissions(exchange: CardExchange<z.infer<typeof permissions>>) {
  const invitation = invitationOf(exchange);
  const card = userCardOf(exchange, invitation);
  if (!card) throw decline('INVITATION_UNSENT', 'Send the invitation first.', 409);
  // Later spreads win: defaults, then saved permissions, then the request. Sending only a
  // monthlyLimit keeps the saved transactionLimit, and the checks below see the two together.
  const wanted = {
    canMakePurchases: true,
    rewardsRecipient: 'OWNER' as const,
    ...invitation.permissions,
    ...exchange.body,
  };
  const { monthlyLimit, transactionLimit } = wanted;
  if (wanted.rewardsRecipient === 'AUTHORIZED_USER' && invitation.role === 'CHILD')
    throw decline('UNDER_AGE', 'Authorized users must be 18 to earn their own rewards.');
  // A monthly limit of 200 refuses 250 per transaction but allows 200. If either limit is unset,
  // there is nothing to compare.
  if (monthlyLimit && transactionLimit && transactionLimit.amount > monthlyLimit.amount)
    throw decline('INVALID_LIMIT', 'The limit per transaction can’t be more than the monthly limit.');
  invitation.permissions = wanted;
  // Turning purchases off freezes the card itself, and turning them on makes it active again.
  card.cardStatus = wanted.canMakePurchases ? 'ACTIVE' : 'FROZEN';
  card.monthlyLimit = monthlyLimit ?? undefined;
  const spentCents = settledCentsThisMonth(exchange, invitation);
  // With a limit of 200 and 150 settled this month, 50 is left. With 250 settled the result is
  // held at 0, not negative. Without a limit the field is cleared.
  card.monthlyAvailable = card.monthlyLimit && money(Math.max(0, centsOfMoney(card.monthlyLimit) - spentCents));
}

/**
 * Returns nothing when the card may be activated and throws otherwise. The owner's card is checked
 * first, so that message wins if both conditions fail. The status comes from shown, so it follows
 * the same two-minute delay the owner sees.
 */
function checkActivation(exchange: CardExchange) {
  const { status, firstName } = shown(exchange, invitationOf(exchange));
  const notYet = (message: string) => decline('AU_CARD_ACTIVATION_NOT_ELIGIBLE', message, 409);
  if (!exchange.account.cards[0]?.isActivated)
    throw notYet('Activate your own card first, then come back to this one.');
  if (status !== 'ACCEPTED') throw notYet(`${firstName} needs to accept your invite first.`);
}

export const authorizedUserRoutes: Route[] = [
  cardRoute('GET', '/authorized-users', (exchange) => invitationsOf(exchange).map((one) => shown(exchange, one))),
  cardRoute('POST', '/authorized-users', createInvitation, person),
  cardRoute('POST', '/authorized-users/send', sendInvitations, z.strictObject({})),
  cardRoute('PUT', '/authorized-users/:invitationId', updateInvitation, person),
  cardRoute('PATCH', '/authorized-users/:invitationId/permissions', savePermissions, permissions),
  cardRoute('GET', '/authorized-users/:invitationId/activation-check', checkActivation),
];
