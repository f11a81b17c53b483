import type { PassengerInfo } from '@travel/flights/checkout/passengers';
import type { FlightOffer } from '@travel/flights/types';
import { selectPassengerEntries } from '@travel/travelers/state';
import { useSelector } from 'react-redux';

type Entries = Record<string, PassengerInfo>;
type Party = Pick<FlightOffer, 'passengers' | 'supportedLoyaltyProgrammes'>;

/** What was typed for an earlier flight may be of another party, or hold another airline's frequent flyer number. */
export function fitToOffer(entries: Entries, { passengers, supportedLoyaltyProgrammes }: Party): Entries {
  const own = passengers.flatMap(({ id, type }) => (entries[id]?.type === type ? entries[id] : []));
  return Object.fromEntries(
    own.map((entry) => {
      const { id, loyaltyProgram } = entry;
      const isTaken = !loyaltyProgram || supportedLoyaltyProgrammes?.includes(loyaltyProgram.id);
      return [id, isTaken ? entry : { ...entry, loyaltyProgram: undefined, loyaltyNumber: undefined }];
    }),
  );
}

/** The details of an offer's passengers as typed so far, by passenger id. */
export const usePassengerEntries = (offer: FlightOffer): Entries =>
  fitToOffer(useSelector(selectPassengerEntries), offer);
