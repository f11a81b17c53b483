import { pluralizeUnit } from '@core/services/text/words';
import { travelStrings } from '../texts/travel';
import { BaggageType, FlightAmenity } from './enums';
import { getFirstPassenger } from './slices';
import type {
  Baggage,
  CabinAmenities,
  FareCondition,
  FlightBookingDetails,
  FlightConditions,
  FlightOffer,
  Slice,
} from './types';

/** What a fare includes on one slice. */
export interface IncludedServices {
  conditions?: FlightConditions | null;
  baggages?: Baggage[];
  amenities: CabinAmenities | null;
  /** Null hides the seat row; absent shows it as not available. */
  advanceSeatSelection?: boolean | null;
}

export interface IncludedServiceRow {
  isEnabled: boolean;
  text: string;
  icon: string;
  showAsDisabled?: boolean;
}

export function getIncludedServices(
  offer: Pick<FlightOffer, 'slices' | 'conditions'>,
  isOutbound: boolean,
): IncludedServices {
  const slice = offer.slices[isOutbound ? 0 : 1];
  const passenger = getFirstPassenger(slice);
  return {
    conditions: offer.conditions,
    baggages: passenger?.baggages,
    amenities: passenger?.cabin?.amenities ?? null,
    // Null, for an airline that doesn't say, is removed from every response.
    advanceSeatSelection: slice?.conditions?.advanceSeatSelection ?? null,
  };
}

export const getIncludedServicesForCheckout = getIncludedServices;

/** Like `getIncludedServices`, but whatever the slice doesn't state is null or empty. */
export function getSliceServices(slice: Slice | undefined, conditions?: FlightConditions | null): IncludedServices {
  const passenger = getFirstPassenger(slice);
  return {
    conditions: {
      refundBeforeDeparture: conditions?.refundBeforeDeparture ?? null,
      changeBeforeDeparture: conditions?.changeBeforeDeparture ?? null,
    },
    baggages: passenger?.baggages ?? [],
    amenities: passenger?.cabin?.amenities ?? null,
    advanceSeatSelection: slice?.conditions?.advanceSeatSelection ?? null,
  };
}

/** A slice's own conditions win over the booking's. */
export function formatIncludedServicesForBooking(
  { slices, conditions }: Pick<FlightBookingDetails, 'slices' | 'conditions'>,
  isOutbound = false,
): IncludedServices {
  if (!slices?.length) return getSliceServices(undefined);
  const slice = slices[isOutbound ? 0 : 1];
  return getSliceServices(slice, {
    refundBeforeDeparture: slice?.conditions?.refundBeforeDeparture ?? conditions?.refundBeforeDeparture,
    changeBeforeDeparture: slice?.conditions?.changeBeforeDeparture ?? conditions?.changeBeforeDeparture,
  });
}

const BAGS = {
  [BaggageType.CHECKED]: { unit: 'checked bag', icon: 'suitcase-rolling-fill' },
  [BaggageType.CARRY_ON]: { unit: 'carry on bag', icon: 'briefcase-fill' },
};

export function formatBaggageData(baggages: Baggage[] | undefined, isChecked: boolean): IncludedServiceRow {
  const type = isChecked ? BaggageType.CHECKED : BaggageType.CARRY_ON;
  const { unit, icon } = BAGS[type];
  const count = baggages?.find((baggage) => baggage.type === type)?.quantity;
  if (count === 0) return { isEnabled: false, showAsDisabled: true, text: `No ${unit}s included`, icon };
  if (!count) return { isEnabled: true, showAsDisabled: true, text: `Refer to airline for ${unit} details`, icon };
  const text = `Includes ${pluralizeUnit({ count, singularUnitName: unit, showCount: true })}`;
  return { isEnabled: true, showAsDisabled: false, text, icon };
}

function describeCondition({ allowed, penaltyAmount, penaltyCurrency }: FareCondition, label: string): string {
  if (!allowed) return `Not ${label.toLowerCase()}`;
  if (!penaltyAmount) return `${label} (fees may apply)`;
  if (penaltyAmount === '0.00') return `${label} (free)`;
  return `${label} (${[penaltyAmount, penaltyCurrency].filter(Boolean).join(' ')} fee)`;
}

const conditionRows = (
  condition: FareCondition | null | undefined,
  label: string,
  icon: string,
): IncludedServiceRow[] =>
  condition ? [{ isEnabled: condition.allowed, text: describeCondition(condition, label), icon }] : [];

function seatRows(isAvailable: boolean | null = false): IncludedServiceRow[] {
  if (isAvailable === null) return [];
  const text = isAvailable ? travelStrings.SEAT_SELECTION_AVAILABLE : travelStrings.SEAT_SELECTION_NOT_AVAILABLE;
  return [{ isEnabled: isAvailable, text, icon: 'airline-seat-fill' }];
}

const AMENITIES = [
  { amenity: FlightAmenity.WIFI, label: 'Wi-Fi', icon: 'wifi-high-fill' },
  { amenity: FlightAmenity.POWER, label: 'In-seat power', icon: 'lightning-fill' },
];

function amenityRows(amenities: CabinAmenities | null): IncludedServiceRow[] {
  if (!amenities) return [];
  return AMENITIES.flatMap(({ amenity, label, icon }) => {
    const isEnabled = amenities[amenity]?.available;
    if (isEnabled === undefined) return [];
    return { isEnabled, text: `${label} ${isEnabled ? 'available' : 'not available'}`, icon };
  });
}

export function formatIncludedServices(services?: IncludedServices | null): IncludedServiceRow[] {
  if (!services) return [];
  return [
    ...conditionRows(services.conditions?.refundBeforeDeparture, 'Refundable', 'coin-dollar-fill'),
    ...conditionRows(services.conditions?.changeBeforeDeparture, 'Changeable', 'arrows-clockwise-regular'),
    formatBaggageData(services.baggages, false),
    formatBaggageData(services.baggages, true),
    ...seatRows(services.advanceSeatSelection),
    ...amenityRows(services.amenities),
  ];
}
