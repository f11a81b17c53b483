import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { Provider } from 'react-redux';
import type { PropertyDetails } from '../types';
import { ScheduleTourSheet } from './ScheduleTourSheet';

function AgentCard(subject: Partial<ComponentProps<typeof ScheduleTourSheet>>) {
  const { open, ...sheet } = useZelkSheet();
  return (
    <>
      <button type="button" onClick={() => open()}>
        Find an agent
      </button>
      <ScheduleTourSheet {...sheet} {...subject} />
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

test('a question to the agent leaves the requested tour at its time', async () => {
  const requestedAt = '2050-01-08T19:00:00.000Z';
  const get = async () => Promise.reject(new Error('offline'));
  const post = jest.fn(async (_: { body: object }) => ({ data: {} }));
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <NavigationContainer>
        <AgentCard homeInfo={{ listingId: 'home' } as PropertyDetails} requestedAt={requestedAt} />
      </NavigationContainer>
    </Provider>,
  );
  fireEvent.click(screen.getByText('Find an agent'));
  fireEvent.click(await screen.findByText('No'));
  fireEvent.click(screen.getByText('Send request'));
  await waitFor(() => expect(post).toHaveBeenCalled());
  expect(post.mock.calls[0]?.[0].body).toMatchObject({ desiredTourDateTimes: [requestedAt] });
});
