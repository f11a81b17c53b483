import { formatPhoneNumberIntl } from '@core/services/format/phone';
import type { TravelerDetailsRecord } from '../travelers/traveler-details';
import type { HotelGuest } from './types';

const getName = ({ firstName, lastName }: HotelGuest) => [firstName, lastName].filter(Boolean).join(' ');

export const getMainGuestTravelerDetails = (guest: HotelGuest): TravelerDetailsRecord => ({
  'Main guest': getName(guest),
  ...(guest.email && { Email: guest.email }),
  ...(guest.phoneNumber && { Phone: formatPhoneNumberIntl(guest.phoneNumber) }),
});

export const getAdditionalGuestsTravelerDetails = (guest: HotelGuest): TravelerDetailsRecord => ({
  Guest: getName(guest),
});
