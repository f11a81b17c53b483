import type { PassengerInfo } from '@travel/flights/checkout/passengers';
import type { FlightOffer } from '@travel/flights/types';
import { selectPassengerEntries } from '@travel/travelers/state';
import { useSelector } from 'react-redux';

/** What was typed for an earlier flight may hold another airline's frequent flyer number. */
export function fitToOffer(
  entry: PassengerInfo,
  { supportedLoyaltyProgrammes }: Pick<FlightOffer, 'supportedLoyaltyProgrammes'>,
): PassengerInfo {
  const { loyaltyProgram } = entry;
  if (!loyaltyProgram || supportedLoyaltyProgrammes?.includes(loyaltyProgram.id)) return entry;
  return { ...entry, loyaltyProgram: undefined, loyaltyNumber: undefined };
}

/** The passengers' details as typed so far, by passenger id. */
export function usePassengerEntries(offer: FlightOffer): Record<string, PassengerInfo> {
  const entries = Object.entries(useSelector(selectPassengerEntries));
  return Object.fromEntries(entries.map(([id, entry]) => [id, fitToOffer(entry, offer)]));
}
