import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react';
import { Text } from 'react-native';
import AmbrelApplication from './AmbrelApplication';

jest.mock('@core/features/auth/selectors', () => ({
  ...jest.requireActual('@core/features/auth/selectors'),
  useAuth: () => ({ isAuthenticated: true }),
}));

const mockQuestion = { questionId: 'table', required: false, body: 'Who would you bring to dinner?' };

jest.mock('@core/services/content/use-content-query', () => ({
  useContentQuery: () => ({ data: { ambrelRequestFlow: { questions: [mockQuestion] } } }),
}));

const WayIn = () => <Text>The way in</Text>;

function open(fetcher: object, before: { name: string }[] = []) {
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const routes = [...before, { name: 'AmbrelApplication' }];
  renderScreen(store, { AmbrelApplication, AmbrelEntryFlow: WayIn, Elsewhere: null }, { routes });
}

test.each([
  ['whose application is waiting', { isAmbrel: false, applicationStatus: 'PENDING' }, 'The way in'],
  ['of the circle', { isAmbrel: true, applicationStatus: 'APPROVED' }, 'The way in'],
  ['whose membership can’t be checked', undefined, 'The way in'],
  ['who was declined', { isAmbrel: false, applicationStatus: 'DECLINED' }, 'Send application'],
])('a link to the application shows a member %s where they stand', async (_, membership, text) => {
  const get = async () => {
    if (!membership) throw { isAxiosError: true, response: { status: 503, data: {} } };
    return { data: membership };
  };
  open({ get });
  await screen.findByText(text);
});

test('whoever left while their application was sent doesn’t come back to its form', async () => {
  let answer = (_: object) => {};
  const post = () =>
    new Promise((resolve) => {
      answer = resolve;
    });
  open({ get: async () => ({ data: { isAmbrel: false, applicationStatus: 'DECLINED' } }), post });
  await act(async () => fireEvent.click(await screen.findByText('Send application')));
  await act(async () => navigationRef.dispatch(CommonActions.navigate('Elsewhere')));
  await act(async () => answer({ data: {} }));
  await act(async () => navigationRef.goBack());
  await screen.findByText('The way in');
});

test('the answers are still there after a look back at what the circle is', async () => {
  open({ get: async () => ({ data: { isAmbrel: false } }) }, [{ name: 'AmbrelEntryFlow' }]);
  const label = /^Who would you bring/;
  fireEvent.change(await screen.findByLabelText(label), { target: { value: 'My sister' } });
  await act(async () => navigationRef.goBack());
  expect(screen.queryByLabelText(label)).toBeNull();
  await act(async () => navigationRef.dispatch(CommonActions.navigate('AmbrelApplication')));
  expect((await screen.findByLabelText<HTMLInputElement>(label)).value).toBe('My sister');
});
