import { asPoints, type Points } from '@core/services/format/money';
import { useLoyaltyUser } from './loyalty-user';
import type { ConversionQuestion, PointsConversion } from './rent-points';
import { createServiceAction } from './service-action';
import { Svc } from './svc';

/** What points are converted for; each use has a rate of its own. */
export const ConvertPointsUseCase = {
  AIP: 'AIP',
  RENT: 'RENT',
  MOBILE_DINING_CHECKOUT: 'MOBILE_DINING_CHECKOUT',
  TRAVEL: 'TRAVEL_PORTAL',
  BLADE: 'BLADE',
  RENT_CREDIT: 'RENT_CREDIT',
  PAY_WITH_POINTS: 'PAY_WITH_POINTS',
  GIFT_CARD: 'GIFT_CARD',
  LYFT: 'LYFT',
  STUDENT_LOAN: 'STUDENT_LOAN',
  STATEMENT_CREDIT: 'STATEMENT_CREDIT',
  STOREFRONT: 'STOREFRONT',
  BLACKLANE: 'BLACKLANE',
} as const;

/** A partner may give points another rate. */
export type PartnerQuestion = ConversionQuestion & { partnerId?: string };

export const convertDollarsToPoints = createServiceAction<PointsConversion, { dollarAmount: number; useCase: string }>(
  'loyalty/convertDollarsToPoints',
  (question) => ({
    method: 'get',
    url: '/loyalty/points/conversion',
    auth: true,
    params: question,
    svc: Svc.Loyalty,
    operationId: 'convertDollarsToPoints',
  }),
);

/** The points that the member can spend; nothing until they are known. A guest has none. */
export function useAvailablePoints(): Points | undefined {
  const { loyaltyUser } = useLoyaltyUser();
  return loyaltyUser && asPoints(loyaltyUser.availablePoints);
}
