import type { CardBenefitCredit } from '@core/features/zelk-card/benefits';
import type { Route } from '../../kit/types.ts';
import { creditsOf, type HeldCredit } from '../books/balances.ts';
import { CARD_HOTEL_CREDIT } from '../books/seed.ts';
import { type CardExchange, cardRoute } from './card-route.ts';

/** A purchase may have left part of the year's credit, which is then a credit of its own. */
function benefitCreditsOf({ world, memberId, account }: CardExchange): CardBenefitCredit[] {
  const hotelCreditId = account.hotelCreditId ?? CARD_HOTEL_CREDIT;
  const parts = creditsOf(world, memberId).filter(({ id, partOf = id }) => partOf === hotelCreditId);
  const [first] = parts;
  if (!first) return [];
  const sum = (credits: HeldCredit[]) => credits.reduce((total, { valueCents }) => total + valueCents, 0);
  const annualCents = sum(parts);
  const leftCents = sum(parts.filter(({ redeemedAt }) => redeemedAt === undefined));
  return [
    {
      benefitId: 'hotel-credit',
      creditType: first.kind,
      amountCents: leftCents,
      isRedeemed: leftCents === 0,
      // A new credit comes each calendar year; one that isn't used yet stays valid for longer.
      currentPeriodEndDate: `${world.now().getFullYear()}-12-31`,
      annualMaxAmountCents: annualCents,
      periodLimitInfo: { maxAmountPerRedemptionCents: annualCents, resetPeriodType: 'ANNUAL' },
    },
  ];
}

export const benefitCreditRoutes: Route[] = [cardRoute('GET', '/account/benefit-credits', benefitCreditsOf)];
