import { piece, type World } from '../../kit/world.ts';
import { award } from '../books/transactions.ts';
import { isFlagOn } from '../flags/flags.ts';
import { BEN_ID, CORA_ID, DEV_ID } from '../start/members.ts';

type LinkStatus =
  'NO_USER' | 'USER_NOT_LINKED' | 'USER_LINKED_PAYMENT_NOT_SET' | 'USER_LINKED_PAYMENT_SET' | 'USER_LINK_FAILED';

interface PortalAccount {
  accountLinkStatus: LinkStatus;
  /** Of the partner's account, which belongs to one member at most. */
  email?: string;
  /** Has never had an account at the partner. */
  isNewUser?: boolean;
  /** What the welcome offer gave the member. */
  welcomePoints?: number;
}

const WELCOME_POINTS = 1000;

/** By member id. */
export const portalAccounts = piece(
  'shopping-portal-accounts',
  (): Record<string, PortalAccount> => ({
    [BEN_ID]: { accountLinkStatus: 'USER_LINKED_PAYMENT_SET', email: 'ben@zelk.test' },
    [CORA_ID]: { accountLinkStatus: 'USER_LINKED_PAYMENT_NOT_SET', email: 'cora@zelk.test' },
    [DEV_ID]: { accountLinkStatus: 'USER_NOT_LINKED' },
  }),
);

const portalAccountOf = (world: World, memberId: string): PortalAccount =>
  portalAccounts(world)[memberId] ?? { accountLinkStatus: 'NO_USER', isNewUser: true };

/** The account as the app sees it, with the welcome offer that is open to the member or was paid out. */
export function describePortalAccount(world: World, memberId: string) {
  const { accountLinkStatus, email, isNewUser, welcomePoints } = portalAccountOf(world, memberId);
  const isOffered = isNewUser && isFlagOn(world, 'app.local-merchants.feature.rakuten-new-user-offer');
  const points = welcomePoints ?? (isOffered ? WELCOME_POINTS : undefined);
  return { accountLinkStatus, email, welcomeOffer: points && { points, isEarned: welcomePoints !== undefined } };
}

/** Links the partner's account with that address, makes one if there is none, and sets its payment method. */
export function linkPortalAccount(world: World, memberId: string, email: string) {
  const accounts = portalAccounts(world);
  const { isNewUser, welcomePoints } = portalAccountOf(world, memberId);
  const { welcomeOffer } = describePortalAccount(world, memberId);
  const isTaken = Object.entries(accounts).some(([id, account]) => id !== memberId && account.email === email);
  if (isTaken) {
    accounts[memberId] = { accountLinkStatus: 'USER_LINK_FAILED', isNewUser, welcomePoints };
    return;
  }
  accounts[memberId] = { accountLinkStatus: 'USER_LINKED_PAYMENT_SET', email, welcomePoints };
  if (!welcomeOffer || welcomeOffer.isEarned) return;
  accounts[memberId].welcomePoints = welcomeOffer.points;
  award(world, memberId, 'Rakuten welcome offer', { points: welcomeOffer.points });
}
