import { piece, type World } from '../../kit/world.ts';
import { BEN_ID, CORA_ID, DEV_ID } from '../start/members.ts';

type LinkStatus =
  'NO_USER' | 'USER_NOT_LINKED' | 'USER_LINKED_PAYMENT_NOT_SET' | 'USER_LINKED_PAYMENT_SET' | 'USER_LINK_FAILED';

interface PortalAccount {
  accountLinkStatus: LinkStatus;
  /** Of the partner's account, which belongs to one member at most. */
  email?: string;
}

/** By member id. */
export const portalAccounts = piece(
  'shopping-portal-accounts',
  (): Record<string, PortalAccount> => ({
    [BEN_ID]: { accountLinkStatus: 'USER_LINKED_PAYMENT_SET', email: 'ben@zelk.test' },
    [CORA_ID]: { accountLinkStatus: 'USER_LINKED_PAYMENT_NOT_SET', email: 'cora@zelk.test' },
    [DEV_ID]: { accountLinkStatus: 'USER_NOT_LINKED' },
  }),
);

export const portalAccountOf = (world: World, memberId: string): PortalAccount =>
  portalAccounts(world)[memberId] ?? { accountLinkStatus: 'NO_USER' };

/** Links the partner's account with that address, makes one if there is none, and sets its payment method. */
export function linkPortalAccount(world: World, memberId: string, email: string): PortalAccount {
  const accounts = portalAccounts(world);
  const isTaken = Object.entries(accounts).some(([id, account]) => id !== memberId && account.email === email);
  accounts[memberId] = isTaken
    ? { accountLinkStatus: 'USER_LINK_FAILED' }
    : { accountLinkStatus: 'USER_LINKED_PAYMENT_SET', email };
  return accounts[memberId];
}
