import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { ScheduleTourSheet } from './ScheduleTourSheet';

function AgentCard() {
  const { open, ...sheet } = useZelkSheet();
  return (
    <>
      <button type="button" onClick={() => open()}>
        Find an agent
      </button>
      <ScheduleTourSheet {...sheet} />
    </>
  );
}

test('a message to an agent is still there after its sheet was closed', async () => {
  const get = async () => Promise.reject(new Error('offline'));
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <NavigationContainer>
        <AgentCard />
      </NavigationContainer>
    </Provider>,
  );
  const label = 'Message (optional)';
  fireEvent.click(screen.getByText('Find an agent'));
  fireEvent.change(await screen.findByLabelText(label), { target: { value: 'We have two dogs' } });
  fireEvent.click(screen.getByRole('button', { name: 'Close' }));
  await waitFor(() => expect(screen.queryByLabelText(label)).toBeNull());
  fireEvent.click(screen.getByText('Find an agent'));
  expect((await screen.findByLabelText<HTMLTextAreaElement>(label)).value).toBe('We have two dogs');
});
