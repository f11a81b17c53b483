/*
 * Sample params for two of this feature's screens, each with text under `shows`.
 */
import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  InstantLinkVerifyScreen: { params: { cardId: '2151' }, shows: 'Link card' },
  ZelkCardNotFound: { params: { title: 'Lounges need a Zelk Card' }, shows: 'Lounges need a Zelk Card' },
};
