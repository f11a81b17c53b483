import type { Dollars } from '@core/services/format/money';
import type { TravelCreditType } from '@travel/bookings/types';

/** A credit that a travel checkout offers. */
export interface TravelCredit {
  type: TravelCreditType;
  /** The credit program's id or name. */
  typeId: string;
  creditInstanceId?: string;
  expirationDate?: string;
  amount?: Dollars;
  id?: string | number;
  /** Only of Zelk Cash, like `monthlyLimit`. */
  totalBalance?: Dollars;
  monthlyLimit?: Dollars;
}

/** Which credits are switched on, by `getCreditKey`. */
export type EnabledCreditsMap = Readonly<Record<string, boolean>>;
