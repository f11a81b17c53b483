/*
 * Checks that a diner can load the items of a check again after a first read that failed or came
 * back empty. The live hook and the store are the real ones, and only the document listener and
 * the user id are replaced, so the button leads to an actual second listen.
 */
import type { DiningCheck } from '@core/features/dining/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { DocumentListener } from '@platform/live-documents/types';
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { useFirebaseConnection2 } from '../live/use-split-items';
import { SplitByItem } from './SplitByItem';

jest.mock('@core/features/user/selectors', () => ({
  ...jest.requireActual<object>('@core/features/user/selectors'),
  // Only the user id is fixed; the other selectors still read the real store.
  selectUserId: () => 'ada',
}));
/**
 * Jest lifts mock factories above the imports and lets them use outer variables only if their
 * names begin with mock. This one is read when a connection is made, by which time it is set.
 */
const mockListen = jest.fn();
jest.mock('@platform/live-documents', () => ({ connectLiveDocuments: () => ({ listen: mockListen }) }));

function Sheet() {
  const live = useFirebaseConnection2({ isOpen: true, orderId: 'order', checkId: 'check' });
  const check = { id: 'check', checkAmounts: {} } as DiningCheck;
  return (
    <SplitByItem
      live={live}
      check={check}
      orderId="order"
      isLocked={false}
      refreshSplitPay={jest.fn()}
      onClose={jest.fn()}
    />
  );
}

test.each<[string, (listener: DocumentListener) => void]>([
  ['couldn’t be read', ({ onError }) => onError?.(new Error('offline'))],
  ['weren’t there yet', ({ onDocuments }) => onDocuments([])],
])('“Try again” reads the items of a check again that %s', async (_name, answer) => {
  // Used up by the first listen. The lasting answer below then serves the one that the retry
  // starts.
  mockListen.mockImplementationOnce((_, listener: DocumentListener) => answer(listener));
  mockListen.mockImplementation((_, { onDocuments }: DocumentListener) => onDocuments([{ id: 'soup', name: 'Soup' }]));
  const store = createAppStore({ fetcher: {}, handleError: () => {} } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <Sheet />
    </Provider>,
  );
  fireEvent.click(await screen.findByRole('button', { name: 'Try again' }));
  await screen.findByText('Soup');
  // Without an item, the reason stays after its toast has gone.
  fireEvent.click(screen.getByText('Continue'));
  await screen.findByText('Please select the item(s) you would like to pay for.');
});
