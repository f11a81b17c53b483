/*
 * Describes the people an account owner invites to use a card: the details entered about a person,
 * what that person may spend, and the invitation that joins both to the issued card.
 */
import type { CardMoney } from './types';
import type { CardDesign, CardProduct, InvitationStatus } from './vocabulary';

export interface InvitedPerson {
  firstName: string;
  lastName: string;
  /** YYYY-MM-DD */
  dateOfBirth: string;
  email?: string;
  role: 'CHILD' | 'PARTNER';
  cardDesign?: CardDesign;
}

export interface UserPermissions {
  canMakePurchases: boolean;
  /** `null` removes a limit. */
  monthlyLimit?: CardMoney | null;
  /**
   * As with `monthlyLimit`, keep `null` apart from an absent field, since only `null` asks for
   * removal.
   */
  transactionLimit?: CardMoney | null;
  rewardsRecipient: 'OWNER' | 'AUTHORIZED_USER';
}

export interface AuthorizedUserInvitation extends InvitedPerson {
  invitationId: string;
  /**
   * Statuses outside `InvitationStatus` are accepted too, so a switch over them needs a default.
   */
  status: InvitationStatus | (string & {});
  /** Absent until the issuer has created the user. */
  cardlessUserUuid?: string | null;
  physicalCard?: {
    cardId: string;
    cardProduct?: CardProduct;
    cardArtUrl?: string;
    cardNumberLast4?: string;
    isActivated: boolean;
  };
  permissions?: UserPermissions;
  currentMonthSettledSpend?: CardMoney;
}
