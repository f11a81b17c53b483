/*
 * Answers how much Zelk Cash a member may use at checkout: the query is checked here, then either
 * the balance alone is returned or eligibilityOf applies card and monthly limit.
 */
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { balancesOf } from '../books/balances.ts';
import { zelkCashBenefitRoutes } from './benefits.ts';
import { eligibilityOf } from './rules.ts';

const invalid = (message: string) => refuse({ status: 400, code: 'INVALID_REQUEST', message });

/** The balance alone is asked for with the use case GENERIC; a purchase also has an amount and a card. */
function answerFor({ world, memberId, query }: Exchange) {
  const useCase = query.get('useCase') ?? '';
  // An absent useCase has become '' and fails the pattern, which wants at least one character.
  if (!/^[A-Z_]+$/.test(useCase) || useCase === 'BALANCE') throw invalid('useCase names no use of Zelk Cash.');
  if (useCase === 'GENERIC' && !query.has('amountCents')) {
    return { zelkCashBalanceCents: balancesOf(world, memberId).zelkCashCents };
  }
  // Number(null) is 0, so a missing creditCardId is refused by the check for <= 0; text and
  // fractions fail isInteger.
  const [amountCents, creditCardId] = [Number(query.get('amountCents')), Number(query.get('creditCardId'))];
  if (!Number.isInteger(amountCents) || !Number.isInteger(creditCardId) || creditCardId <= 0) {
    throw invalid('A purchase needs amountCents and creditCardId.');
  }
  return eligibilityOf(world, memberId, { useCase, amountCents, creditCardId });
}

export const zelkCashRoutes: Route[] = [
  ...zelkCashBenefitRoutes,
  { host: 'api', method: 'GET', path: '/v1/checkout/zelk-cash', handle: answerFor },
];
