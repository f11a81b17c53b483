import { saveAttempt } from '@core/services/submission/open-attempts';
import { screen } from '@testing-library/react';
import { showCardScreen } from '../../parts/test-support';
import BalanceTransferScreen from './screens/BalanceTransferScreen';

test('a transfer whose answer was lost is told of, though it has used up the offer', async () => {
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
  showCardScreen(BalanceTransferScreen, { get, post: get });
  await screen.findByText('Balance transfers aren’t available right now');
  await screen.findByText(/went through/);
  screen.getByText('$500.00 balance transfer');
});
