import type { TravelAmount } from '../amounts';

/** A seat that one passenger can take. */
export interface SeatService {
  id: string;
  passengerId: string;
  totalAmount: TravelAmount;
  totalCurrency: string;
}

export interface SeatMapElement {
  /** "seat", "empty", "lavatory" … */
  type: string;
  /** "12A" */
  designator?: string;
  /** None when the seat is taken. */
  availableServices?: SeatService[];
}

/** The seats of one flight. The sections of a row are parted by aisles. */
export interface SeatMap {
  id: string;
  segmentId: string;
  cabins: { rows: { sections: { elements: SeatMapElement[] }[] }[] }[];
}
