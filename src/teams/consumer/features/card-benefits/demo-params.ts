/*
 * Supplies example params for both benefit routes, using one demo card id, and a text that goes
 * with each.
 */
import type { DemoParams } from '@core/services/navigation/route-params';
import { DEMO_CARD_ID } from '../../parts/demo-ids';

export const demoParams: DemoParams = {
  CardBenefitsScreen: { params: { cardId: DEMO_CARD_ID }, shows: 'Purchase protection' },
  CardBenefitScreen: { params: { cardId: DEMO_CARD_ID, benefitId: 'spend-boost' }, shows: 'Turn on boost' },
};
