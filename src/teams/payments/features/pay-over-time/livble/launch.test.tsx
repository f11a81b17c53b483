import { renderScreen } from '@app/navigation/test-support';
import { setFlags } from '@core/features/flags/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { presentedToasts } from '@kit/toasts/presenter';
import { type LivbleSettings, livbleKit } from '@platform/livble';
import { NavigationContext, StackActions } from '@react-navigation/native';
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { createPaymentStore } from '../../../parts/test-support';
import { payOverTimeApi } from '../requests';
import LivbleExperienceScreen from '../screens/LivbleExperienceScreen';
import * as launching from './launch';
import { takeLaunch, useOpenLivble } from './launch';

test('a first visit to Livble is signed with the account that signing up has just created', async () => {
  let account: object | undefined;
  const get = jest.fn(async () => {
    if (!account) throw { status: 404, code: 'NOT_FOUND' };
    return { data: account };
  });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setFlags({ 'app.enable-livble-checkout-inn': true }));
  const navigation = { dispatch() {}, isFocused: () => true, addListener: () => () => {} };
  const { result } = renderHook(useOpenLivble, {
    wrapper: ({ children }) => (
      <Provider store={store}>
        <NavigationContext value={navigation as never}>{children}</NavigationContext>
      </Provider>
    ),
  });
  await act(async () => {});
  expect(get).toHaveBeenCalled();

  account = { livbleTenantStatus: 'IDLE', livbleWidgetPmsName: 'pms', livbleWidgetSignature: 'signed' };
  await act(async () => result.current({ token: 'token', livbleSessionId: 'session' }, 100_00));
  expect(takeLaunch()?.settings).toMatchObject({ pms: 'pms', signature: 'signed' });
});

test('who closes Livble over a page to which a link has led comes back to their payment', async () => {
  const settings = { balance: 1000_00 } as LivbleSettings;
  jest.spyOn(launching, 'takeLaunch').mockReturnValueOnce({ livbleSessionId: 'session', settings });
  const open = jest.spyOn(livbleKit, 'openExperience').mockResolvedValue();
  const store = createPaymentStore({ home: { uuid: 'home' }, answers: {} });
  const screens = { Review: null, LivbleExperience: LivbleExperienceScreen, Elsewhere: null };
  renderScreen(store, screens, { routes: [{ name: 'Review' }, { name: 'LivbleExperience' }] });
  act(() => navigationRef.dispatch(StackActions.push('Elsewhere')));
  await act(async () => void open.mock.calls[0]?.[1]('EXPERIENCE_CLOSED'));
  expect(navigationRef.getCurrentRoute()?.name).toBe('Elsewhere');
  act(() => navigationRef.goBack());
  expect(navigationRef.getCurrentRoute()?.name).toBe('Review');
});

test('who repays a plan is told to check it after Livble has failed: the installment may be paid', async () => {
  const settings = { balance: 1000_00 } as LivbleSettings;
  jest.spyOn(launching, 'takeLaunch').mockReturnValueOnce({ livbleSessionId: 'session', settings });
  jest.spyOn(livbleKit, 'openExperience').mockImplementation(async (_, emit) => void emit('ERROR'));
  const account = { livbleTenantStatus: 'SERVICING_RENT', livbleServicingDetails: { unitId: 1, installments: [] } };
  const store = createPaymentStore({ home: { uuid: 'home' }, answers: { '/bnpl/livble/account': account } });
  store.dispatch(setFlags({ 'app.enable-livble-checkout-inn': true }));
  await store.dispatch(payOverTimeApi.endpoints.getLivbleAccount.initiate());
  renderScreen(
    store,
    { Plan: null, LivbleExperience: LivbleExperienceScreen },
    { routes: [{ name: 'Plan' }, { name: 'LivbleExperience' }] },
  );
  await waitFor(() => expect(JSON.stringify(presentedToasts())).toContain('Check your plan before you pay again.'));
});
