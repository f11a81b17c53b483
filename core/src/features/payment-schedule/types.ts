import type { Cents } from '@core/services/format/money';

/** Money that will be drawn by itself, as the next payment of an autopay or one for a later day, or that is owed. */
export interface ScheduledPayment {
  id: string;
  /** "Rent autopay", "Zelk Card payment" */
  title: string;
  payee?: string;
  /** The home that it pays for. */
  unitUuid?: string;
  /** Absent where it depends on what is due by then. */
  amountCents?: Cents;
  /** YYYY-MM-DD */
  date?: string;
  /** The wallet ids of what pays. */
  bankAccountId?: number;
  cardId?: number;
  /** The wallet id of the Zelk Card that it pays off. */
  paidCardId?: number;
  /** One of many that go on by themselves until the member turns their autopay off. */
  isAutopay?: boolean;
  /** Somebody else draws it, so only they can stop it. */
  isOutside?: boolean;
  /** The bank's part of a payment that was already made: it's collected even if the home or account is gone. */
  isAlreadyMade?: boolean;
  /** Nobody draws it: the member has to pay it, until `date` where there is one. */
  isOwed?: boolean;
}
