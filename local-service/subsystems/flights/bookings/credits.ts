/** The credits that a travel checkout offers, for every kind of travel booking. */

import type { CheckoutBookingTypes, TravelCreditType } from '@travel/bookings/types';
import { z } from 'zod';
import type { Exchange, Route } from '../../../kit/types.ts';
import { balancesOf, creditsOf } from '../../books/balances.ts';
import type { CreditKind } from '../../books/types.ts';
import { takesCredits } from '../../hotels/bookings.ts';
import { parse } from '../../loyalty/routes.ts';
import { CASH_USE_CASES, eligibilityOf } from '../../zelk-cash/rules.ts';

/**
 * BLACKLANE is accepted here but has no entry in KINDS, so a checkout for it can be offered Zelk
 * Cash and no travel credit.
 */
const bookingType = z.enum(['HOTEL', 'FLIGHT', 'BLADE', 'BLACKLANE']);

const creditsQuery = z.strictObject({
  bookingType,
  cardId: z.string().optional(),
  postPaid: z.string().optional(),
  quoteId: z.string().optional(),
  oldBookingQuoteId: z.string().optional(),
  bookingAmount: z.string().optional(),
  passengers: z.string().optional(),
  bookingId: z.string().optional(),
});

/**
 * Each pair holds the kind under which the books keep a credit, then the type that checkout calls
 * it by.
 */
const KINDS: Readonly<Partial<Record<CheckoutBookingTypes, [CreditKind, TravelCreditType]>>> = {
  HOTEL: ['HOTEL', 'HOTEL_CREDIT'],
  FLIGHT: ['FLIGHT', 'FLIGHT_CREDIT'],
  BLADE: ['BLADE', 'BLADE_CREDIT'],
};

function offeredCredits({ world, memberId, query }: Exchange) {
  const { bookingType: type, cardId, postPaid, quoteId } = parse(creditsQuery, Object.fromEntries(query));
  // The amount asked about is the largest safe integer, so the size of this booking isn't what
  // bounds the answer. Either figure counts as zero when the rules give none.
  const { eligibleToUseAmountCents = 0, monthlyLimitAmountCents = 0 } = eligibilityOf(world, memberId, {
    useCase: CASH_USE_CASES[type],
    amountCents: Number.MAX_SAFE_INTEGER,
    creditCardId: cardId ? Number(cardId) : undefined,
  });
  const { zelkCashCents } = balancesOf(world, memberId);
  // A type without a pair leaves kind undefined, and the filter below then finds no credit whose
  // kind equals it.
  const [kind, creditType] = KINDS[type] ?? [];
  // Without a quote the credits are offered freely. With one, takesCredits decides for that quote
  // and card.
  const mayUseCredits = quoteId === undefined || takesCredits(world, quoteId, Number(cardId));
  // Cents become dollars on the way out, so 12550 turns into 125.5. Zelk Cash comes first, and
  // both spreads add nothing when their condition fails.
  return {
    credits: [
      // The property charges a post-paid stay, which Zelk Cash can't pay.
      ...(zelkCashCents > 0 && postPaid !== 'true'
        ? [
            {
              type: 'ZELK_CASH',
              typeId: '',
              amount: eligibleToUseAmountCents / 100,
              totalBalance: zelkCashCents / 100,
              monthlyLimit: monthlyLimitAmountCents / 100,
            },
          ]
        : []),
      ...creditsOf(world, memberId)
        .filter((credit) => mayUseCredits && credit.isAvailable && credit.kind === kind)
        .map(({ id, description, valueCents, expiresAt }) => ({
          type: creditType,
          typeId: description,
          creditInstanceId: id,
          expirationDate: expiresAt,
          amount: valueCents / 100,
        })),
    ],
    ...(type === 'BLADE' && { exclusiveCreditLimit: 1 }),
  };
}

export const travelCreditRoutes: Route[] = [
  { host: 'api', method: 'GET', path: '/travel/credits', handle: offeredCredits },
];
