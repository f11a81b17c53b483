import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { REWARD_BALANCE_TAGS } from '@core/services-query/checkout';
import { waitFor } from '@testing-library/react';
import { zelkCardServicingApi } from './requests';

test('a purchase elsewhere in the app shows in the card’s balance while the card page stays open', async () => {
  let balance = 100;
  const money = { amount: 0 };
  const fetcher = {
    get: async () => ({
      data: {
        currentBalance: { amount: balance },
        creditLimit: money,
        availableCredit: money,
        statementBalance: money,
        remainingStatementBalance: money,
        minimumPaymentDue: money,
      },
    }),
  };
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  const { getCardAccount } = zelkCardServicingApi.endpoints;
  const page = store.dispatch(getCardAccount.initiate({ cardId: '7' }));
  await page;

  balance = 130;
  store.dispatch(zelkCardServicingApi.util.invalidateTags(REWARD_BALANCE_TAGS));
  const shown = () => getCardAccount.select({ cardId: '7' })(store.getState()).data?.currentBalance.amount;
  await waitFor(() => expect(shown()).toBe(130));
  page.unsubscribe();
});
