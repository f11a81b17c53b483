import type { CardMoney, NotificationPreference, ZelkCard } from '@core/features/zelk-card/types';
import type { UserActionType } from '@core/features/zelk-card/vocabulary';
import { piece } from '../../kit/world.ts';

/** A card without its number and security code, which `secrets.ts` derives when the vault asks. */
export interface IssuedCard extends Omit<ZelkCard, 'cardImageUrl'> {
  isActivated: boolean;
  userActions: UserActionType[];
  /** Only the alerts that the member has changed. */
  alerts: Record<string, NotificationPreference>;
  /** Ids of the cards that this one replaced. They lead to this card, so that an open screen keeps working. */
  formerIds?: string[];
}

/** What the issuer keeps of a credit account. Its balance is not here: it is a sum over the books. */
export interface CreditAccount {
  accountId: string;
  /** The numeric id of the owner's card in the wallet and in the books. A replacement keeps it. */
  walletId: number;
  openedAt: string;
  /** As offered to the applicant. */
  purchaseAprPct?: number;
  /** The latest yearly credit, for a card that brings one. */
  hotelCreditId?: string;
  /** The calendar year that the credit is for. */
  hotelCreditYear?: string;
  /** The lines of the address given in the application. */
  mailingAddress?: string[];
  /** The owner's card first, then those of authorized users. */
  cards: IssuedCard[];
  settings: Record<string, string>;
  /** A change of the earn option that waits for the next statement period. */
  nextEarnOption?: { value: string; startsAt: string };
  /** When the member turned on each spend boost. */
  boosts?: string[];
  /** By idempotency key. */
  statementCredits?: Record<string, { pointAmount: number; amount: CardMoney }>;
  /** By idempotency key. */
  replacements?: Record<string, { newCardId: string; fee: CardMoney; businessDays?: number }>;
}

/** By member. Read it through `creditAccountsOf`, which adds the demo members' accounts. */
export const creditAccounts = piece('card-accounts', (): Record<string, CreditAccount[]> => ({}));

/** Card charges that haven't settled yet. `settleCardRewards` adds what they earn when they do. */
export const unsettledCharges = piece('card-unsettled-charges', (): { memberId: string; entryId: string }[] => []);
