import type { TravelAmount } from '../amounts';

/** What an airline owes the member, for example after a canceled flight. It pays for that airline's flights only. */
export interface AirlineCredit {
  creditId: string;
  /** "available" can be used. */
  status: string;
  airlineIataCode: string;
  airlineName: string;
  amount: TravelAmount;
  currency: string;
  /** YYYY-MM-DD */
  expiresAt: string;
  holderFirstName: string;
  holderLastName: string;
}

export const isAvailableCredit = ({ status }: Pick<AirlineCredit, 'status'>) => status === 'available';
