import type { CardMoney } from '@core/features/zelk-card/types';
import { decline } from '../../kit/answer.ts';
import { easternDayOf } from '../../kit/clock.ts';
import type { Route } from '../../kit/types.ts';
import { pdfAnswer } from '../documents/pdf.ts';
import { cardLinesOf, linesIn, money, purchaseAprOf, statementsOf } from './account.ts';
import { type CardExchange, cardRoute } from './card-route.ts';

const dollars = ({ amount }: CardMoney) => amount.toLocaleString('en-US', { style: 'currency', currency: 'USD' });
const dateOf = (date: string, options: Intl.DateTimeFormatOptions = { dateStyle: 'long' }) =>
  new Date(date).toLocaleDateString('en-US', { ...options, timeZone: 'UTC' });

function statementDocument({ world, memberId, account, card, params }: CardExchange) {
  const statement = statementsOf(world, memberId, account).find(
    ({ statementId }) => statementId === params.statementId,
  );
  if (!statement) throw decline('STATEMENT_NOT_FOUND', 'We couldn’t find this statement.', 404);
  const rows = linesIn(statement.statementId, cardLinesOf(world, memberId, account)).map(
    ({ entry, cents }): [string, string] => [
      `${dateOf(easternDayOf(new Date(entry.at)), { month: 'short', day: 'numeric' })} · ${entry.description}`,
      dollars(money(cents)),
    ],
  );
  return pdfAnswer({
    title: `${dateOf(statement.endDate, { month: 'long', year: 'numeric' })} statement`,
    subtitle: `${card.nameOnCard} · Zelk Card · ${dateOf(statement.startDate)} to ${dateOf(statement.endDate)}`,
    blocks: [
      { heading: 'Summary' },
      {
        rows: [
          ['Previous balance', dollars(statement.previousBalance)],
          ['Payments and credits', dollars(statement.paymentsAndCredits)],
          ['Purchases, transfers and fees', dollars(statement.purchases)],
          ['New balance', dollars(statement.statementBalance)],
          ['Minimum payment', dollars(statement.minimumPayment)],
          ['Payment due', dateOf(statement.dueDate)],
          ['Purchase APR', `${purchaseAprOf(account)}%`],
        ],
      },
      { heading: 'Transactions' },
      rows.length > 0 ? { rows } : { paragraph: 'There were no transactions this month.' },
    ],
  });
}

export const statementRoutes: Route[] = [
  cardRoute('GET', '/account/statements/:statementId/document', statementDocument),
];
