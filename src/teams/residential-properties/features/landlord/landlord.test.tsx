import { CheckDetailBlock } from '@app/teams/payments/features/autopay/parts/check-autopay';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { updateAddressForm } from '@core/features/residence/state';
import { type AppStore, createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { presentedToasts, toastPresenter } from '@kit/toasts/presenter';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import AddressFormScreen from './screens/AddressForm';

const address = { lineOne: '12 Mill Street', lineTwo: '', city: 'Troy', state: 'NY', zip: '12180' };
const home = {
  uuid: 'home',
  inNetwork: false,
  landlord: { name: 'Mill Street LLC', address, checkMailType: 'FEDEX_TWO_DAY' },
};

let store: AppStore;
const patch = jest.fn(async () => ({ data: {} }));

beforeEach(() => {
  patch.mockClear();
  for (const { key } of presentedToasts()) toastPresenter.dismiss(key);
  store = createAppStore({
    fetcher: { get: async () => ({ data: home }), patch },
    handleError() {},
  } as never as ThunkExtra);
  setStore(store);
  store.dispatch(getCurrentUnitAndDetails.fulfilled(home, 'home', undefined));
});

test('an edit that was never confirmed isn’t shown as the address that checks go to', () => {
  store.dispatch(updateAddressForm({ propertyManagerAddress: { ...address, lineOne: '21 Mill Street' } }));
  render(
    <Provider store={store}>
      <CheckDetailBlock />
    </Provider>,
  );
  expect(screen.getByText(/12 Mill Street/)).toBeTruthy();
});

test.each([
  ['PO Box 12', 0],
  ['14 Mill Street', 1],
])('a landlord who gets checks by FedEx moves to %s: %i saves', async (lineOne, saves) => {
  const Stack = createNativeStackNavigator();
  render(
    <Provider store={store}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="AddressForm" component={AddressFormScreen as never} initialParams={{ isEditing: true }} />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  fireEvent.change(screen.getByDisplayValue('12 Mill Street'), { target: { value: lineOne } });
  fireEvent.click(screen.getByText('Save'));
  await waitFor(() => expect(patch.mock.calls.length + presentedToasts().length).toBe(1));
  expect(patch).toHaveBeenCalledTimes(saves);
});
