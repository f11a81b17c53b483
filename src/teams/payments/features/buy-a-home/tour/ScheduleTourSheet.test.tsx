import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import type { ComponentProps } from 'react';
import HomeDetailsScreen from '../screens/HomeDetailsScreen';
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

test('a request for a tour is as the member left it after its sheet was closed', async () => {
  const get = async () => Promise.reject(new Error('offline'));
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, {
    AgentCard: <AgentCard homeInfo={{ listingId: 'home' } as PropertyDetails} isSchedulingTour />,
  });
  const label = 'Message (optional)';
  const timeField = () => screen.findByRole('combobox', { name: /^Local time/ });
  fireEvent.click(screen.getByText('Find an agent'));
  fireEvent.change(await screen.findByLabelText(label), { target: { value: 'We have two dogs' } });
  fireEvent.click(await timeField());
  fireEvent.click(await screen.findByRole('option', { name: '6:00 PM' }));
  fireEvent.click(screen.getByRole('button', { name: 'Close' }));
  await waitFor(() => expect(screen.queryByLabelText(label)).toBeNull());
  fireEvent.click(screen.getByText('Find an agent'));
  expect((await screen.findByLabelText<HTMLTextAreaElement>(label)).value).toBe('We have two dogs');
  expect((await timeField()).textContent).toMatch(/6:00\sPM/);
});

test('a question to the agent leaves the requested tour at its time', async () => {
  const requestedAt = '2050-01-08T19:00:00.000Z';
  const get = async () => Promise.reject(new Error('offline'));
  const post = jest.fn(async (_: { body: object }) => ({ data: {} }));
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, {
    AgentCard: <AgentCard homeInfo={{ listingId: 'home' } as PropertyDetails} requestedAt={requestedAt} />,
  });
  fireEvent.click(screen.getByText('Find an agent'));
  fireEvent.click(await screen.findByText('No'));
  fireEvent.click(screen.getByText('Send request'));
  await waitFor(() => expect(post).toHaveBeenCalled());
  expect(post.mock.calls[0]?.[0].body).toMatchObject({ desiredTourDateTimes: [requestedAt] });
});

test('whoever wants to be reached elsewhere comes to where email and phone number are changed', async () => {
  const get = async () => Promise.reject(new Error('offline'));
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { AgentCard: <AgentCard />, PersonalInformation: <p>Contact info</p> });
  fireEvent.click(screen.getByText('Find an agent'));
  fireEvent.click(await screen.findByText('We’ll reach you at'));
  fireEvent.click(await screen.findByText('Go to account settings'));
  expect(await screen.findByText('Contact info')).toBeTruthy();
});

test('an agent can be asked about a home only once a tour that was requested there is known', async () => {
  let isDown = true;
  const tour = { subject: 'home', tourAt: '2050-01-08T19:00:00.000Z' };
  const answers: Record<string, object> = {
    '/listing/properties/home': { listingId: 'home', timeZone: 'America/New_York' },
    '/listing/agent': { status: 'PENDING', requests: [tour] },
  };
  const get = ({ url }: { url: string }) =>
    isDown && url === '/listing/agent'
      ? Promise.reject({ status: 422, code: 'FAILED' })
      : Promise.resolve({ data: answers[url] ?? {} });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { HomeDetailsScreen }, { params: { propertyId: 'home' } });
  const contact = await screen.findByRole('button', { name: 'Contact an agent' });
  fireEvent.click(contact);
  await waitFor(() => expect(contact.hasAttribute('disabled')).toBe(false));
  expect(screen.queryByText('Send request')).toBeNull();
  isDown = false;
  fireEvent.click(contact);
  expect(await screen.findByText('Your request for Sat, Jan 8, 2:00 PM stays as it is.')).toBeTruthy();
});
