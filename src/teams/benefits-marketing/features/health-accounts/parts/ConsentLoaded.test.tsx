import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { AutoReimburseRow } from './card-pieces';

test('automatic claims aren’t called off while nobody can say so', async () => {
  const get = jest.fn<Promise<object>, []>().mockRejectedValueOnce(new Error('offline'));
  get.mockResolvedValue({ data: { instantAutoClaimConsent: { consentProvided: true } } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  render(<AutoReimburseRow isEnabled={false} onPress={() => {}} />, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  fireEvent.click(await screen.findByRole('button', { name: 'Try again' }));
  await screen.findByRole('button', { name: /^Auto-reimburse instant claims: / });
});
