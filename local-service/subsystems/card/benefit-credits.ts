import type { CardBenefitCredit } from '@core/features/zelk-card/benefits';
import type { Route } from '../../kit/types.ts';
import { creditsOf } from '../books/balances.ts';
import { CARD_HOTEL_CREDIT } from '../books/seed.ts';
import { type CardExchange, cardRoute } from './card-route.ts';

const benefitCreditsOf = ({ world, memberId, account }: CardExchange): CardBenefitCredit[] =>
  creditsOf(world, memberId)
    .filter(({ id }) => id === (account.hotelCreditId ?? CARD_HOTEL_CREDIT))
    .map(({ kind, valueCents, redeemedAt }) => ({
      benefitId: 'hotel-credit',
      creditType: kind,
      amountCents: redeemedAt ? 0 : valueCents,
      isRedeemed: redeemedAt !== undefined,
      // A new credit comes each calendar year; one that isn't used yet stays valid for longer.
      currentPeriodEndDate: `${world.now().getFullYear()}-12-31`,
      annualMaxAmountCents: valueCents,
      periodLimitInfo: { maxAmountPerRedemptionCents: valueCents, resetPeriodType: 'ANNUAL' },
    }));

export const benefitCreditRoutes: Route[] = [cardRoute('GET', '/account/benefit-credits', benefitCreditsOf)];
