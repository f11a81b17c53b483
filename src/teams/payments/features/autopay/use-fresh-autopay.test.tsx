import { createAutopaymentByUser } from '@core/features/autopay/requests';
import { loadAutopay } from '@core/features/autopay/state';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, render } from '@testing-library/react';
import { Provider } from 'react-redux';
import { useFreshAutopay } from './use-fresh-autopay';

const Status = () => useFreshAutopay().status;

test('two screens that are open at once share the latest read', async () => {
  const answers: ((answer: object) => void)[] = [];
  const get = () => new Promise((resolve) => answers.push(resolve));
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ uuid: 'home', inNetwork: true }, 'home', undefined));
  const { container } = render(
    <Provider store={store}>
      <Status /> <Status />
    </Provider>,
  );
  for (const text of ['loading loading', 'loaded loaded']) {
    await act(async () => answers.shift()?.({ data: { status: 'ACTIVE' } }));
    expect(container.textContent).toBe(text);
  }
  expect(answers).toEqual([]);
});

test('an autopay that was just saved shows although it can’t be read again', async () => {
  const get = () => Promise.reject(new Error('No connection'));
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ uuid: 'home', inNetwork: true }, 'home', undefined));
  await store.dispatch(loadAutopay());
  store.dispatch(createAutopaymentByUser.fulfilled({ id: '1', status: 'ACTIVE' } as never, 'save', {} as never));
  const open = () =>
    render(
      <Provider store={store}>
        <Status />
      </Provider>,
    ).container;
  const atOnce = open();
  await act(async () => {});
  expect(atOnce.textContent).toBe('loaded');
  const later = open();
  await act(async () => {});
  expect(later.textContent).toBe('failed');
});
