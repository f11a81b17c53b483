/*
 * Gives the `CheckoutSession` route a sample session id for demos.
 */
import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  CheckoutSession: { params: { sessionId: 'osteria-lina-dinner' }, shows: 'Tagliatelle al ragù' },
};
