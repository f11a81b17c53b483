import type { convertPassengersType } from '@travel/flights/checkout/passengers';
import type { SeatMap } from '@travel/flights/seat-maps';
import type { FlightOffer, FlightService } from '@travel/flights/types';

type Source =
  | { offer: FlightOffer; seatMaps: SeatMap[] }
  | { offer: FlightOffer; clientKey: string }
  | { offerId: string; clientKey: string };

/** The partner's payload for an order. */
export interface CreateOrderPayload {
  selected_offers: string[];
  services: FlightService[];
}

/** The contract of the component that sells seats and bags. */
export type AncillariesProps<From extends Source = Source> = From & {
  passengers: ReturnType<typeof convertPassengersType>;
  /** Those that were chosen before. */
  services: FlightService[];
  onPayloadReady: (payload: CreateOrderPayload) => void;
};
