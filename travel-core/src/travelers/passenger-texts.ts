import { pluralizeUnit } from '@core/services/text/words';
import { PassengerType } from './enums';

export const passengerTypeLabelMap: Record<PassengerType, string> = {
  [PassengerType.ADULT]: 'Adult',
  [PassengerType.CHILD]: 'Child',
  [PassengerType.INFANT]: 'Infant',
};

const getLabel = (type: string) => passengerTypeLabelMap[type as PassengerType] ?? 'Passenger';

/** "2 Adults", "3 Children", "1 Infant", in this order and before any type the app doesn't know. */
export function getPassengerCountTexts(passengers: readonly { type: string }[]): string[] {
  const counts = new Map<string, number>(Object.values(PassengerType).map((type) => [type, 0]));
  for (const { type } of passengers) counts.set(type, (counts.get(type) ?? 0) + 1);
  return [...counts]
    .filter(([, count]) => count > 0)
    .map(([type, count]) => {
      const label = getLabel(type);
      const pluralUnitName = type === PassengerType.CHILD ? 'Children' : `${label}s`;
      return pluralizeUnit({ count, singularUnitName: label, pluralUnitName, showCount: true });
    });
}

/** "2 Adults, 1 Child" */
export const getPassengerTripTypeTextFromPassengers = (passengers: readonly { type: string }[]): string =>
  getPassengerCountTexts(passengers).join(', ');

/** Each passenger's heading by id, numbered within the type: "Adult 1", "Adult 2", "Child 1". */
export function getPassengerUIMap(passengers: readonly { id: string; type?: string }[]) {
  const counts = new Map<string, number>();
  const headings: Record<string, { passengerTypeNumLabel: string }> = {};
  for (const { id, type = '' } of passengers) {
    const number = (counts.get(type) ?? 0) + 1;
    counts.set(type, number);
    headings[id] = { passengerTypeNumLabel: `${getLabel(type)} ${number}` };
  }
  return headings;
}
