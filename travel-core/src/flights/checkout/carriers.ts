import { ownValue } from '@core/services/utilities/own-value';
import type { Segment, Slice } from '../types';

/** Subsidiaries that fly under their parent's name, by operating code. They get no "Operated by" note. */
export const MARKETING_OPERATING_CARRIER_EQUIVALENCY_MAP: Readonly<Record<string, string>> = {
  '9E': 'DL',
  MQ: 'AA',
  OH: 'AA',
  PT: 'AA',
  QX: 'AS',
  RV: 'AC',
  CJ: 'BA',
  CL: 'LH',
  WA: 'KL',
};

export interface CarrierSummaryItem {
  iataCode: string;
  icon: string;
  label: string;
}

export function getCarrierInfoForCheckoutSummary({
  marketingCarrier,
  operatingCarrier,
  marketingCarrierFlightNumber,
}: Segment): CarrierSummaryItem {
  const { iataCode = '', name, logoSymbolUrl = '' } = marketingCarrier ?? operatingCarrier ?? {};
  const isOtherAirline =
    operatingCarrier?.name &&
    operatingCarrier.name !== name &&
    operatingCarrier.iataCode !== iataCode &&
    ownValue(MARKETING_OPERATING_CARRIER_EQUIVALENCY_MAP, operatingCarrier.iataCode) !== iataCode;
  const flight = [name || iataCode, marketingCarrierFlightNumber].filter(Boolean).join(' ');
  return {
    iataCode,
    icon: logoSymbolUrl,
    label: isOtherAirline ? `${flight} • Operated by ${operatingCarrier.name}` : flight,
  };
}

/** One item for each marketing carrier, in order of first appearance and labeled with its last flight. */
export function getCarriersForCheckout({ segments }: Pick<Slice, 'segments'>): CarrierSummaryItem[] {
  const items = segments.map(getCarrierInfoForCheckoutSummary);
  return [...new Map(items.map((item) => [item.iataCode, item])).values()];
}
