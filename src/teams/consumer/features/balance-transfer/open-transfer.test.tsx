import type { ZelkCard } from '@core/features/zelk-card/types';
import { saveAttempt } from '@core/services/submission/open-attempts';
import { screen } from '@testing-library/react';
import type { ComponentType } from 'react';
import { showCardScreen } from '../../parts/test-support';
import { CardSummaryBlock } from '../card-page/parts/CardSummaryBlock';
import BalanceTransferScreen from './screens/BalanceTransferScreen';

const Summary = () => <CardSummaryBlock card={{ cardId: 'card' } as ZelkCard} />;

test.each<[string, ComponentType<never>, string]>([
  ['where it has used up the offer', BalanceTransferScreen, 'Balance transfers aren’t available right now'],
  ['on the card’s page', Summary, 'Card balance'],
])('a transfer whose answer was lost is told of %s', async (_, Screen, text) => {
  const now = Date.now();
  const attempt = { name: 'balance-transfer:card', idempotencyKey: 'key', contentHash: 'hash', openedAt: now };
  saveAttempt({ ...attempt, lastSentAt: now, summary: '$500.00 balance transfer' });
  const transfer = { idempotencyKey: 'key', status: 'CREATED', createdAt: new Date(now).toISOString() };
  const answers: [string, object][] = [
    ['/summary', { eligible: false, offers: [] }],
    ['/balance-transfers', { transfers: [transfer] }],
    ['/zelk-card/cards/card', { cardId: 'card', accountId: '1', cardStatus: 'ACTIVE', cardProduct: 'SAPREL' }],
  ];
  const get = async ({ url }: { url: string }) => ({ data: answers.find(([end]) => url.endsWith(end))?.[1] ?? {} });
  showCardScreen(Screen, { get, post: get });
  await screen.findByText(text);
  await screen.findByText(/went through/);
  screen.getByText('$500.00 balance transfer');
});
