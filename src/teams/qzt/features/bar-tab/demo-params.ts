import type { DemoParams } from '@core/services/navigation/route-params';

const HALF_A_DAY = 12 * 60 * 60_000;
/** As in the bar's QR code, which changes twice a day. */
const token = Math.floor(Date.now() / HALF_A_DAY).toString(36);

export const demoParams: DemoParams = {
  BarTab: { params: { revenueCenterId: 'osteria-lina-bar', token }, shows: 'Open a tab' },
};
