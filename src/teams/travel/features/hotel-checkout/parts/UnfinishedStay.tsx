import { UnfinishedBooking } from '../../travel-checkout/parts/UnfinishedBooking';
import { useStayLookUp } from '../use-stay-look-up';

/** A reload in the middle of a booking leads back to the hotel's page. */
export const UnfinishedStay = () => <UnfinishedBooking submission={useStayLookUp()} noun="stay" />;
