import { navigationRef } from '@core/services/navigation/navigation-ref';
import { act, fireEvent, screen } from '@testing-library/react';
import { showCardScreen } from '../../parts/test-support';
import CardPage from './CardPage';

const Wallet = () => <CardPage cardId="card" />;

test('an authorized user who comes back from a purchase reads what is left of their limit', async () => {
  const card = { cardId: 'card', accountId: 'account', cardStatus: 'ACTIVE', role: 'PARTNER' };
  let left = 320;
  const get = async ({ url }: { url: string }) => ({
    data: url.endsWith('/card') ? { ...card, monthlyLimit: { amount: 500 }, monthlyAvailable: { amount: left } } : {},
  });
  showCardScreen(Wallet, { get, post: async () => ({ data: {} }) }, {}, { ManageCardScreen: () => null });
  await screen.findByText('$320.00 available');
  fireEvent.click(screen.getByText('More'));
  left = 270;
  act(() => navigationRef.goBack());
  await screen.findByText('$270.00 available');
});

test('an authorized user reads why their card can’t be used once a missed payment has frozen its account', async () => {
  const due = { amount: 35 };
  const answers: Record<string, object> = {
    '/zelk-card/cards/card': { cardId: 'card', accountId: 'account', cardStatus: 'ACTIVE', role: 'PARTNER' },
    '/zelk-card/cards/card/account': {
      accountStatus: 'DELINQUENT',
      currentBalance: due,
      remainingStatementBalance: due,
      minimumPaymentDue: due,
    },
  };
  showCardScreen(Wallet, { get: async ({ url }) => ({ data: answers[url] ?? {} }) });
  await screen.findByText(/^You can’t use your card until its owner/);
});
