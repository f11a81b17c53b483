import { navigationRef } from '@core/services/navigation/navigation-ref';
import { registerRoutes } from '@core/services/navigation/registered-routes';
import { CommonActions } from '@react-navigation/native';
import { openSuccessTarget } from './success-target';

jest.mock('@core/features/auth/current-member', () => ({ getCurrentMemberId: () => 'ada' }));

registerRoutes([{ name: 'Concierge', options: { presentation: 'modal' } }]);

test.each([
  ['Trip', undefined, [undefined]],
  ['HomeTabs', undefined, ['tabs']],
  // A modal shows the screen that it was opened from again when it closes.
  ['Concierge', undefined, ['tabs', undefined]],
  ['Trip', { presentation: 'modal' }, ['tabs', undefined]],
])(
  'after a sign-in for %s with %j the stack holds nothing of the way in, and the tabs as they were: %j',
  async (name, params, keys) => {
    const routes = [
      { name: 'HomeTabs', key: 'tabs' },
      { name: 'LoginPrompt', key: 'login' },
    ];
    jest.spyOn(navigationRef, 'isReady').mockReturnValue(true);
    jest.spyOn(navigationRef, 'getRootState').mockReturnValue({ index: 1, routes } as never);
    const dispatch = jest.spyOn(navigationRef, 'dispatch').mockImplementation();
    await openSuccessTarget({ screenName: name, params });
    const [{ payload }] = dispatch.mock.lastCall as unknown as [{ payload: { index: number; routes: typeof routes } }];
    expect(payload.routes.map(({ key }) => key)).toEqual(keys);
    expect(payload.routes[payload.index]?.name).toBe(name);
  },
);

test.each([
  ['NeighborhoodHome', undefined, 1],
  ['NeighborhoodHome', { merchantId: 'other' }, 2],
  ['WalletHome', undefined, 2],
])('a guest who signs in with a merchant open in Nearby, for %s with %j', async (screenName, params, steps) => {
  const tabs = {
    index: 0,
    routes: [{ name: 'NeighborhoodHome', params: { merchantId: 'm' } }, { name: 'WalletHome' }],
  };
  const routes = [{ name: 'HomeTabs', key: 'tabs', state: tabs }, { name: 'LoginPrompt' }];
  jest.spyOn(navigationRef, 'getRootState').mockReturnValue({ index: 1, routes } as never);
  const dispatch = jest.spyOn(navigationRef, 'dispatch').mockClear();
  await openSuccessTarget({ screenName, params });
  // Any step after the first would take the merchant away.
  expect(dispatch).toHaveBeenCalledTimes(steps);
});

test.each([
  ['ada', 'Trip'],
  ['ben', 'HomeTabs'],
])('after the session of %s has ended, Ada signs in to %s', async (memberId, opened) => {
  const routes = [{ name: 'LoginPrompt', key: 'login' }];
  jest.spyOn(navigationRef, 'getRootState').mockReturnValue({ index: 0, routes } as never);
  const dispatch = jest.spyOn(navigationRef, 'dispatch').mockClear();
  await openSuccessTarget({ screenName: 'Trip', memberId });
  expect(dispatch).toHaveBeenCalledWith(CommonActions.reset({ index: 0, routes: [{ name: opened }] }));
});
