import type { ClosureSummary, DeclinedBenefit } from '@core/features/account/types';
import { formatCents } from '@core/services/format/money';
import { EASTERN_TIMEZONE } from '@core/services/time/date-time';
import type { Exchange } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { creditsOf } from '../books/balances.ts';
import { experienceBookingsOf } from '../experiences/routes.ts';
import { findBrand } from '../gift-cards/brands.ts';
import { cardsOf } from '../gift-cards/cards.ts';
import { loyaltyUserOf } from '../loyalty/record.ts';
import { STATUS_LEVELS } from '../loyalty/status-levels.ts';
import { stopAutomaticClaims } from '../pharmacy/claims.ts';
import { pharmacyCreditOf } from '../pharmacy/credit.ts';
import { PARTNER } from '../pharmacy/purchases.ts';
import { stopRentReporting } from '../rent-reporting/world.ts';
import { partnerAccountsOf } from '../transfer-partners/accounts.ts';
import { stopScheduledPayments } from './scheduled-payments.ts';
import { accountOf } from './world.ts';

const CODE_IN_APP = 'Its code is only in the app';

const toDollars = (cents: number) => formatCents(cents).replace('.00', '');

/** What the member holds and hasn't spent: credits, and gift cards and tickets whose codes only the app shows. */
function unusedBenefits(world: World, memberId: string): DeclinedBenefit[] {
  const lastDay = (expiresAt: string) =>
    new Date(expiresAt).toLocaleDateString('en-US', { dateStyle: 'medium', timeZone: EASTERN_TIMEZONE });
  const credits = creditsOf(world, memberId).filter(({ isAvailable }) => isAvailable);
  const giftCards = cardsOf(world, memberId).filter(({ isSent, status }) => !isSent && status !== 'SPENT');
  const pharmacyCredits = [pharmacyCreditOf(world, memberId)].filter((cents) => cents > 0);
  const tickets = experienceBookingsOf(world, memberId).filter(({ startsAt }) => Date.parse(startsAt) > +world.now());
  return [
    ...credits.map(({ id, description, expiresAt }) => ({
      id,
      benefit: { ctaText: description, title: `Expires ${lastDay(expiresAt)}` },
    })),
    ...pharmacyCredits.map((cents) => ({
      id: 'pharmacy-credit',
      benefit: { ctaText: `${toDollars(cents)} ${PARTNER} credit`, title: 'For your next purchase there' },
    })),
    ...giftCards.map(({ id, valueCents, brandId }) => ({
      id,
      benefit: {
        ctaText: `${toDollars(valueCents)} ${findBrand(brandId)?.name ?? ''} gift card`,
        title: CODE_IN_APP,
      },
    })),
    ...tickets.map(({ id, title }) => ({ id, benefit: { ctaText: `Ticket for ${title}`, title: CODE_IN_APP } })),
  ];
}

/** What the member would lose. */
export function closureSummary({ world, memberId }: Exchange): ClosureSummary {
  const { currentTierId } = loyaltyUserOf(world, memberId);
  const benefits = STATUS_LEVELS.find(({ order }) => order === currentTierId)?.benefits ?? [];
  const { declinedBenefits, closureRequestedAt } = accountOf(world, memberId);
  return {
    statusBenefits: benefits.map(({ id, benefitName, icon }) => ({ id, benefitName, icon: { url: icon.url } })),
    declinedBenefits: [...unusedBenefits(world, memberId), ...declinedBenefits],
    requestedAt: closureRequestedAt,
  };
}

/** Nothing may be drawn, moved or reported by itself any more, however long the closing takes. */
export function closeAccount(exchange: Exchange) {
  const { world, memberId, now } = exchange;
  const account = accountOf(world, memberId);
  account.closureRequestedAt ??= now().toISOString();
  stopScheduledPayments(world, memberId);
  stopRentReporting(world, memberId);
  stopAutomaticClaims(exchange);
  partnerAccountsOf(exchange).directEarn = undefined;
  return { requestedAt: account.closureRequestedAt };
}
