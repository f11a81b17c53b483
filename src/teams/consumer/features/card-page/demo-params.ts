/*
 * Ties the demo of the manage-card screen to one fixed card id.
 */
import type { DemoParams } from '@core/services/navigation/route-params';

export const DEMO_CARD_ID = 'c0a1c2d3-0000-4000-8000-000000002101';

export const demoParams: DemoParams = {
  ManageCardScreen: { params: { cardId: DEMO_CARD_ID }, shows: 'Set or change PIN' },
};
