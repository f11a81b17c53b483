/*
 * Heads the checkout with the cities of the outbound flight, the travel dates and the passenger
 * counts. The dates come from the first segment of each direction, and the counts are joined with
 * commas before both share a line.
 */
import { Icon } from '@kit/icons/Icon';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { getTravelDatesString } from '@travel/dates';
import type { FlightOffer } from '@travel/flights/types';
import { getPassengerCountTexts } from '@travel/travelers/passenger-texts';

/** Where the trip goes, when and for whom. */
export function CheckoutHeader({
  offer: { slices, passengers },
}: {
  offer: Pick<FlightOffer, 'slices' | 'passengers'>;
}) {
  // Needs at least one slice. A one-way trip has no second, so inbound may be undefined, and its
  // date is then passed on as undefined.
  const [outbound, inbound] = slices;
  const dates = getTravelDatesString(outbound.segments[0]?.departingAt, inbound?.segments[0]?.departingAt);
  return (
    <Box alignItems="center" gap="between-xs" pt="padding-md">
      <Heading.Lg style={{ textAlign: 'center' }}>
        {outbound.origin.cityName} to {outbound.destination.cityName}
      </Heading.Lg>
      <Box flexDirection="row" alignItems="center" gap="between-2xs">
        <Icon token="airplane-tilt-regular" size="content-xs" color={SECONDARY_COLOR} />
        <Secondary.Sm style={{ flexShrink: 1 }}>
          {[dates, getPassengerCountTexts(passengers).join(', ')].join(' • ')}
        </Secondary.Sm>
      </Box>
    </Box>
  );
}
