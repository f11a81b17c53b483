import type { CardBenefitCredit } from '@core/features/zelk-card/benefits';
import { easternDayOf } from '../../kit/clock.ts';
import type { Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { creditsOf, type HeldCredit } from '../books/balances.ts';
import { type CardExchange, cardRoute } from './card-route.ts';
import { grantHotelCredit } from './cards.ts';
import { creditAccounts } from './state.ts';

type Holder = Pick<CardExchange, 'world' | 'memberId' | 'account'>;

/** A purchase may have left part of the year's credit, which is then a credit of its own. */
const hotelCreditPartsOf = ({ world, memberId, account }: Holder) =>
  creditsOf(world, memberId).filter(({ id, partOf = id }) => partOf === account.hotelCreditId);

const yearOf = (world: World) => easternDayOf(world.now()).slice(0, 4);

/** Each calendar year brings a new credit. What is left of the last one stays valid until its own last day. */
export function renewHotelCredits(world: World) {
  const year = yearOf(world);
  for (const [memberId, accounts] of Object.entries(creditAccounts(world))) {
    for (const account of accounts) {
      const isDue = account.hotelCreditYear !== undefined && account.hotelCreditYear !== year;
      account.hotelCreditYear = year;
      if (isDue && hotelCreditPartsOf({ world, memberId, account }).length > 0)
        grantHotelCredit(world, memberId, account);
    }
  }
}

export function benefitCreditsOf(holder: Holder): CardBenefitCredit[] {
  const parts = hotelCreditPartsOf(holder);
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
      currentPeriodEndDate: `${yearOf(holder.world)}-12-31`,
      annualMaxAmountCents: annualCents,
      periodLimitInfo: { maxAmountPerRedemptionCents: annualCents, resetPeriodType: 'ANNUAL' },
    },
  ];
}

export const benefitCreditRoutes: Route[] = [cardRoute('GET', '/account/benefit-credits', benefitCreditsOf)];
