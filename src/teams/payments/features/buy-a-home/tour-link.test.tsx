import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigate, navigationRef } from '@core/services/navigation/navigation-ref';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react';
import type { Ref } from 'react';
import { Provider } from 'react-redux';
import BuyAHomeTab from './BuyAHomeTab';

jest.mock('./use-home-search', () => ({
  ...jest.requireActual('./use-home-search'),
  useRowOfHomes: () => ({ homes: [] }),
  useSearchPreferences: () => ({
    currentData: { profile: {}, area: { label: 'New York, NY' }, preferences: { maxPaymentAmount: 4500 } },
  }),
}));
const mockOpen = jest.fn();
jest.mock('./tour/ScheduleTourSheet', () => ({
  ScheduleTourSheet({ ref }: { ref: Ref<object> }) {
    require('react').useImperativeHandle(ref, () => ({ present: mockOpen }));
    return null;
  },
}));

const Stack = createNativeStackNavigator();

test('a link to the agents opens their form each time it is followed', async () => {
  const get = async () => Promise.reject(new Error('offline'));
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <NavigationContainer ref={navigationRef}>
        <Stack.Navigator>
          <Stack.Screen name="RentHome" component={BuyAHomeTab} />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  for (const times of [1, 2]) {
    await act(async () => navigate('RentHome', { autoOpenAgentTour: true }));
    expect(mockOpen).toHaveBeenCalledTimes(times);
  }
});
