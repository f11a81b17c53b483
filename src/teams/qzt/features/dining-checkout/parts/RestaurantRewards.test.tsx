import { getUserSuccess } from '@core/features/auth/actions';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { answerPrompt, getPrompt, subscribeToPrompts } from '@core/services/submission/prompts';
import { showToast } from '@kit/toasts/show-toast';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { RestaurantRewards } from './RestaurantRewards';

jest.mock('../merchant-flag', () => ({ useFeatureFlagForMerchant: () => true }));
jest.mock('@kit/toasts/show-toast', () => ({ showToast: jest.fn() }));

const VISIT = { merchantId: 'lina', merchantName: 'Osteria Lina', orderId: 'order' };

test.each([
  [422, { code: 'CLOSED', message: 'Your account is closed.', humanReadableMessage: true }, 'Your account is closed.'],
  [404, { code: 'NO_ACCOUNT' }, 'We are unable to authenticate your account. Please try again.'],
])('an account that the restaurant can’t link (status %i) says why', async (status, refusal, title) => {
  const post = () => Promise.reject({ isAxiosError: true, response: { status, data: { error: refusal } } });
  const notLinked = { status: 404, data: { error: { code: 'LOYALTY_ACCOUNT_NOT_LINKED' } } };
  const get = () => Promise.reject({ isAxiosError: true, response: notLinked });
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <RestaurantRewards visit={VISIT as never} checkId="check" />
    </Provider>,
  );
  fireEvent.click(await screen.findByText('Osteria Lina rewards'));
  fireEvent.change(await screen.findByLabelText('Email'), { target: { value: 'ana@example.com' } });
  fireEvent.click(screen.getByText('Link account'));
  await screen.findByText(title);
  expect(showToast).toHaveBeenCalledWith(expect.objectContaining({ title }));
  fireEvent.change(screen.getByLabelText('Email'), { target: { value: 'anna@example.com' } });
  expect(screen.queryByText(title)).toBeNull();
});

test('rewards aren’t announced before it is known that the restaurant has any', () => {
  const get = () => new Promise(() => {});
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const { container } = render(
    <Provider store={store}>
      <RestaurantRewards visit={VISIT as never} checkId="check" />
    </Provider>,
  );
  expect(container.textContent).toBe('');
});

test('an account that was linked elsewhere meanwhile shows its rewards', async () => {
  let isLinked = false;
  const post = async () => {
    isLinked = true;
    throw { isAxiosError: true, response: { status: 409, data: { error: { code: 'ALREADY_LINKED' } } } };
  };
  const get = async () => {
    if (isLinked) return { data: { rewards: [{ walletCode: 'a', rewardName: 'Free dessert' }] } };
    throw { isAxiosError: true, response: { status: 404, data: { error: { code: 'LOYALTY_ACCOUNT_NOT_LINKED' } } } };
  };
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(getUserSuccess({ response: { profile: { email: 'ana@example.com' } } }));
  render(
    <Provider store={store}>
      <RestaurantRewards visit={VISIT as never} checkId="check" />
    </Provider>,
  );
  fireEvent.click(await screen.findByText('Osteria Lina rewards'));
  // The member's own address is filled in.
  await screen.findByDisplayValue('ana@example.com');
  fireEvent.click(screen.getByText('Link account'));
  await screen.findByText('Free dessert');
});

test('other rewards can be applied at once after a lost response: a check takes them only once', async () => {
  const names = ['Free dessert', '$10 off'];
  const rewards = names.map((rewardName) => ({ walletCode: rewardName, rewardName, rewardType: 'FIXED_AMOUNT' }));
  let isLost = true;
  const post = jest.fn(async (_: FetcherRequest) => {
    if (isLost) throw { isAxiosError: true, code: 'ERR_NETWORK' };
    return { data: {} };
  });
  const get = async ({ url }: FetcherRequest) => ({ data: url.endsWith('/rewards') ? { rewards } : {} });
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  const prompts: string[] = [];
  const stop = subscribeToPrompts(() => {
    const prompt = getPrompt();
    if (!prompt) return;
    prompts.push(prompt.kind);
    answerPrompt(false);
  });
  render(
    <Provider store={store}>
      <RestaurantRewards visit={VISIT as never} checkId="check" />
    </Provider>,
  );
  fireEvent.click(await screen.findByText('Osteria Lina rewards'));
  fireEvent.click(await screen.findByText('Free dessert'));
  fireEvent.click(screen.getByText('Apply rewards'));
  await waitFor(() => expect(prompts).toEqual(['unknown']), { timeout: 10_000 });
  isLost = false;
  fireEvent.click(screen.getByText('Free dessert'));
  fireEvent.click(screen.getByText('$10 off'));
  fireEvent.click(screen.getByText('Apply rewards'));
  await waitFor(() => expect(post.mock.lastCall?.[0].body).toMatchObject({ rewards: [{ name: '$10 off' }] }));
  expect(prompts).toEqual(['unknown']);
  stop();
}, 20_000);
