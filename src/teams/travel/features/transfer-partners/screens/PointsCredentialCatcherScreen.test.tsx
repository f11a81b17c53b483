/*
 * Checks the form for linking an account by number and name, from the fields down to the requests
 * that leave the store. The fetcher is a fake, so each test decides what the service answers and
 * when. One test covers the comparison of names and the cleaned name that is sent; the other
 * covers a member who navigates away before the link is complete.
 */
import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { presentedToasts } from '@kit/toasts/presenter';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import PointsCredentialCatcherScreen from './PointsCredentialCatcherScreen';

const mockPartner = { id: 'p', lpid: '1', name: 'Lumen', shortName: 'Lumen' };
jest.mock('../parts/PartnerLoader', () => ({
  PartnerLoader: ({ children }: { children: (partner: object) => ReactNode }) => children(mockPartner),
}));
// The profile holds a straight apostrophe; the first test types a curly one against it.
jest.mock('@core/features/user/use-user', () => ({ useUser: () => ({ firstName: 'Nora', lastName: "O'Neil" }) }));

test('whoever has changed their name learns what to do, and a curly apostrophe is no other name', async () => {
  const post = jest.fn(async (..._: unknown[]) => ({ data: {} }));
  const store = createAppStore({ fetcher: { post }, handleError: () => {} } as unknown as ThunkExtra);
  renderScreen(store, { PointsCredentialCatcherScreen }, { params: { recordId: 'p' } });
  fireEvent.change(screen.getByLabelText('Account number'), { target: { value: 'LM 204' } });
  const link = (lastName: string) => {
    fireEvent.change(screen.getByLabelText('Last name'), { target: { value: lastName } });
    fireEvent.click(screen.getByRole('button', { name: 'Link account' }));
  };
  // Harlow differs from the profile's O'Neil, so the form has to answer with the advice about
  // changed names.
  link('Harlow');
  await screen.findByText(/If your name has changed, update it in both accounts first/);
  // The curly apostrophe and the trailing space both have to disappear before the request: the
  // posted body must hold exactly O'Neil.
  link('O’Neil ');
  await waitFor(() => expect(post).toHaveBeenCalled());
  expect(JSON.stringify(post.mock.calls)).toContain('"lastName":"O\'Neil"');
});

test('whoever looks elsewhere while their account is linked doesn’t come back to the form', async () => {
  // An open promise keeps the put request waiting, which leaves time to navigate before the link
  // is answered.
  const linked = Promise.withResolvers<object>();
  const post = async () => ({ data: { membershipId: 'm' } });
  const put = jest.fn(() => linked.promise);
  const get = async () => ({ data: {} });
  const store = createAppStore({ fetcher: { get, post, put }, handleError: () => {} } as unknown as ThunkExtra);
  const screens = { TransferPartner: 'Lumen', Link: PointsCredentialCatcherScreen, Elsewhere: null };
  renderScreen(store, screens, { routes: [{ name: 'Link', params: { recordId: 'p' } }] });
  fireEvent.change(screen.getByLabelText('Account number'), { target: { value: 'LM 204' } });
  fireEvent.click(screen.getByRole('button', { name: 'Link account' }));
  await waitFor(() => expect(put).toHaveBeenCalled());
  // The new screen goes on top of the form while the request is still running.
  act(() => navigationRef.dispatch(StackActions.push('Elsewhere')));
  await act(async () => linked.resolve({ data: { memberId: 'LM204' } }));
  await waitFor(() => expect(presentedToasts()).toHaveLength(1));
  expect(navigationRef.getCurrentRoute()?.name).toBe('Elsewhere');
  // Going back must skip the form. Its route has to be gone from beneath Elsewhere, or this would
  // land on Link.
  act(() => navigationRef.goBack());
  expect(navigationRef.getCurrentRoute()?.name).toBe('TransferPartner');
});
