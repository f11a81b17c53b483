import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { updateViewableCampaigns, viewableCampaignIdsSelector } from '@core/features/viewable-items/state';
import { notificationBanners, showNotification, showNotificationThunk } from './notifications';
import { selectUI, setLoading } from './state';

const shown: string[][] = [];

const newStore = () =>
  createAppStore(
    {} as ThunkExtra,
    {},
    {
      middleware: [
        notificationBanners({
          showErrorBanner: (...texts) => shown.push(['error', ...texts]),
          showInfoBanner: (...texts) => shown.push(['info', ...texts]),
        }),
      ],
    },
  );

test('a notification shows one banner, whichever way it is asked for', async () => {
  const { dispatch } = newStore();
  dispatch(showNotification({ type: 'warning', title: 'Saved' }));
  const request = { type: 'error', title: 'Not saved', description: 'Try again.' };
  expect(await dispatch(showNotificationThunk(request)).unwrap()).toBe(request);
  expect(shown).toEqual([
    ['info', 'Saved', ''],
    ['error', 'Not saved', 'Try again.'],
  ]);
});

test('only the known loading flags are kept', () => {
  const { dispatch, getState } = newStore();
  const before = selectUI(getState());
  dispatch(setLoading({ type: 'toString', value: true }));
  expect(selectUI(getState())).toBe(before);
  dispatch(setLoading({ type: 'getUser', value: true }));
  expect(selectUI(getState())).toEqual({ getUser: true, propertyInfo: false });
});

test('a campaign that has left the screen stays known as seen', () => {
  const { dispatch, getState } = newStore();
  dispatch(updateViewableCampaigns(['a', 'b']));
  dispatch(updateViewableCampaigns(['b']));
  const seen = viewableCampaignIdsSelector(getState());
  expect(seen).toEqual({ a: false, b: true });
  // While the member scrolls over the same ones, nobody is drawn again.
  dispatch(updateViewableCampaigns(['b']));
  expect(viewableCampaignIdsSelector(getState())).toBe(seen);
});
