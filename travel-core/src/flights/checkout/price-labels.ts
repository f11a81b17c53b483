import { travelStrings } from '../../texts/travel';
import { getPassengerCountTexts } from '../../travelers/passenger-texts';
import { FlightType } from '../enums';

interface Party {
  passengers?: readonly { type: string }[] | null;
  isRoundTrip: boolean;
}

/** One text for each passenger type, as in "2 Adults round trip". */
export function getPassengerTextArray({
  passengers,
  isRoundTrip,
  showTripType = true,
}: Party & { showTripType?: boolean }): string[] {
  const texts = getPassengerCountTexts(passengers ?? []);
  if (!showTripType) return texts;
  return texts.map((text) => `${text} ${isRoundTrip ? FlightType.ROUND_TRIP : FlightType.ONE_WAY}`);
}

/** The label of the base fare, as in "2 Adults, 1 Child round trip". */
export function getFlightCheckoutBaseText({ passengers, isRoundTrip }: Party): string {
  if (!passengers?.length) return travelStrings.BASE_AMOUNT;
  return `${getPassengerCountTexts(passengers).join(', ')} ${isRoundTrip ? travelStrings.ROUND_TRIP : travelStrings.ONE_WAY}`;
}
