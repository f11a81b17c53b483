import type { CreditBank, FilteredCredits, LoyaltyCreditInstance } from '@core/features/loyalty-credits/types';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { availableCreditsOf, creditsOf, type HeldCredit } from '../books/balances.ts';
import type { CreditKind } from '../books/types.ts';

/** The app's category numbers. Dining credits have none: the neighborhood service lists those. */
const CATEGORIES: Partial<Record<CreditKind, number>> = { FITNESS: 1, BLADE: 2, COLLECTION: 4, GIFT_CARD: 5, HOTEL: 9 };
const BANK_KINDS = new Map<string, CreditKind>([
  ['GIFT_CARD', 'GIFT_CARD'],
  ['STOREFRONT', 'COLLECTION'],
]);

const filterBody = z.strictObject({
  category: z.literal(Object.values(CATEGORIES)),
  attributes: z.array(z.strictObject({ type: z.int(), value: z.string() })),
});
type Filter = z.infer<typeof filterBody>;

function toInstance(credit: HeldCredit): LoyaltyCreditInstance {
  const redemptionDetail = credit.coversWholeItem ? undefined : String(credit.valueCents / 100);
  return {
    id: credit.id,
    expirationDate: credit.expiresAt,
    redeemedDate: credit.redeemedAt,
    redemptionDetail,
    typeDetails: {
      id: `${credit.kind.toLowerCase()}-${credit.coversWholeItem ? 'item' : credit.valueCents}`,
      description: credit.description,
      redemptionDetail,
      redemptionType: credit.coversWholeItem ? 1 : 2,
      conditions: (credit.conditions ?? []).map(({ type, values }) => ({
        attributes: values.map((value) => ({ type, value })),
      })),
    },
  };
}

function listCredits({ world, memberId, query }: Exchange) {
  const category = query.get('category');
  const instances = creditsOf(world, memberId)
    .filter(({ kind }) => CATEGORIES[kind] && (category === null || String(CATEGORIES[kind]) === category))
    .filter(({ isAvailable }) => isAvailable || query.get('includeNotValid') === 'true')
    .map(toInstance);
  return { instances };
}

/** A condition on an attribute that the checkout didn't name can't be decided yet. */
function validityOf({ conditions = [] }: HeldCredit, attributes: Filter['attributes']): keyof FilteredCredits {
  const outcomes = conditions.map(({ type, values }) => {
    const given = attributes.find((attribute) => attribute.type === type)?.value;
    return given ? values.includes(given) : undefined;
  });
  if (outcomes.includes(false)) return 'invalidInstances';
  return outcomes.includes(undefined) ? 'potentiallyValidInstances' : 'validInstances';
}

function filterCredits({ world, memberId, body }: Exchange<Filter>): FilteredCredits {
  const result: FilteredCredits = { validInstances: [], potentiallyValidInstances: [], invalidInstances: [] };
  for (const credit of creditsOf(world, memberId)) {
    if (!credit.isAvailable || CATEGORIES[credit.kind] !== body.category) continue;
    result[validityOf(credit, body.attributes)].push(toInstance(credit));
  }
  return result;
}

function creditBank({ world, memberId, params: { typeId = '' } }: Exchange): CreditBank {
  const kind = BANK_KINDS.get(typeId);
  if (!kind) throw refuse({ status: 404, code: 'CREDIT_BANK_NOT_FOUND' });
  const credits = availableCreditsOf(world, memberId, kind);
  const balanceCents = credits.reduce((sum, { valueCents }) => sum + valueCents, 0);
  return { typeId, balanceCents: balanceCents as CreditBank['balanceCents'], instances: credits.map(toInstance) };
}

export const loyaltyCreditRoutes: Route[] = [
  { host: 'api', method: 'GET', path: '/loyalty/credits/instances', handle: listCredits },
  { host: 'api', method: 'POST', path: '/loyalty/credits/instances/filter', body: filterBody, handle: filterCredits },
  { host: 'api', method: 'GET', path: '/loyalty/credits/bank/type/:typeId', handle: creditBank },
];
