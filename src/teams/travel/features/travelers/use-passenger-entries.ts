import { useOwnForm } from '@core/features/store/use-own-form';
import { createEmptyPassengersInfo } from '@travel/flights/checkout/passengers';
import type { FlightOffer } from '@travel/flights/types';
import { getIdentityDocumentFieldKey } from '@travel/travelers/identity-documents';
import {
  getPlaceInParty,
  type PassengerEntries,
  partyBroughtBack,
  selectPassengerEntries,
} from '@travel/travelers/state';

type Party = Pick<FlightOffer, 'passengers' | 'supportedLoyaltyProgrammes' | 'supportedPassengerIdentityDocumentTypes'>;

/** By passenger id. What was typed for an earlier flight may hold numbers that this airline doesn't take. */
export function fitToOffer(entries: PassengerEntries, { passengers, ...airline }: Party): PassengerEntries {
  const documents = airline.supportedPassengerIdentityDocumentTypes?.map(getIdentityDocumentFieldKey) ?? [];
  const own = Object.values(createEmptyPassengersInfo(passengers)).flatMap((traveler) => {
    const entry = entries[getPlaceInParty(traveler)];
    return entry ? { ...entry, ...traveler } : [];
  });
  return Object.fromEntries(
    own.map((entry) => {
      const { id, loyaltyProgram, knownTravelerNumber, redressNumber } = entry;
      const hasProgram = !loyaltyProgram || airline.supportedLoyaltyProgrammes?.includes(loyaltyProgram.id);
      return [
        id,
        {
          ...entry,
          ...(!hasProgram && { loyaltyProgram: undefined, loyaltyNumber: undefined }),
          knownTravelerNumber: documents.includes('knownTravelerNumber') ? knownTravelerNumber : undefined,
          redressNumber: documents.includes('redressNumber') ? redressNumber : undefined,
        },
      ];
    }),
  );
}

/** The details of an offer's passengers as typed so far, by passenger id. A link can lead to another flight meanwhile. */
export function usePassengerEntries(offer: FlightOffer): PassengerEntries {
  const own = useOwnForm(selectPassengerEntries, (entries) => partyBroughtBack({ offerId: offer.id, entries }));
  return fitToOffer(own, offer);
}
