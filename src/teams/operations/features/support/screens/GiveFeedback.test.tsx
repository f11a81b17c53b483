import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import GiveFeedback from './GiveFeedback';

test('feedback stays while its writer looks something up, until it is sent', async () => {
  const post = jest.fn(async () => ({ data: {} }));
  const store = createAppStore({ fetcher: { post }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { HomeTabs: null, GiveFeedback }, { routes: [{ name: 'HomeTabs' }, { name: 'GiveFeedback' }] });
  const field = () => screen.findByRole<HTMLTextAreaElement>('textbox');
  const openAgain = () => act(() => navigationRef.dispatch(StackActions.push('GiveFeedback')));
  fireEvent.click(await screen.findByRole('radio', { name: '4 of 5' }));
  fireEvent.change(await field(), { target: { value: 'More gyms, please' } });
  act(() => navigationRef.goBack());
  openAgain();
  expect((await field()).value).toBe('More gyms, please');

  fireEvent.click(screen.getByRole('button', { name: 'Send' }));
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('HomeTabs'));
  openAgain();
  expect((await field()).value).toBe('');
});
