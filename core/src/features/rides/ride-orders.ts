import { memberKey } from '@core/features/auth/member-keys';

/** The restaurant orders with a ride. The home feed reads them at start, so this file imports nothing of the rides. */
export const rideOrdersKey = () => memberKey('rides.orders');
