import type { HotelBookingRecord } from '@travel/hotels/types';
import { UnfinishedBooking } from '../../travel-checkout/parts/UnfinishedBooking';
import { useStayLookUp } from '../use-stay-look-up';

interface Props {
  showReceipt?: (booking: HotelBookingRecord) => void;
}

/** A reload in the middle of a booking leads back to the hotel's page. */
export const UnfinishedStay = ({ showReceipt }: Props) => (
  <UnfinishedBooking submission={useStayLookUp()} noun="stay" showReceipt={showReceipt} />
);
