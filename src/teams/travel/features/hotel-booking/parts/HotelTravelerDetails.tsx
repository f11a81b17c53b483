/*
 * Lists the main guest and then the additional ones under one heading, turning each guest into
 * display details by the helper for their role.
 */
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { getAdditionalGuestsTravelerDetails, getMainGuestTravelerDetails } from '@travel/hotels/guests';
import type { HotelGuest } from '@travel/hotels/types';
import { travelStrings } from '@travel/texts/travel';
import { TravelerDetails } from '../../travel-checkout/parts/booking-details';

interface Props {
  mainGuest: HotelGuest;
  /**
   * Defaults to an empty list. Guests may share a first name, so their keys include the position.
   */
  additionalGuests?: HotelGuest[];
}

/** Who stays at the hotel. */
export const HotelTravelerDetails = ({ mainGuest, additionalGuests = [] }: Props) => (
  <Box gap="between-md">
    <SectionHeading title={travelStrings.GUEST_DETAILS} />
    <TravelerDetails details={getMainGuestTravelerDetails(mainGuest)} />
    {additionalGuests.map((guest, index) => (
      <TravelerDetails key={`${guest.firstName}-${index}`} details={getAdditionalGuestsTravelerDetails(guest)} />
    ))}
  </Box>
);
