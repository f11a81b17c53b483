import { SheetControlProvider } from '@app/shared/tabs/sheet-control';
import { TAB_BAR_ITEMS } from '@app/shared/tabs/tabs';
import { store } from '@app/store';
import { setIsNavigationTabPressed } from '@core/features/navigation-tabs/state';
import { performanceMonitor } from '@core/services/performance/monitor';
import { PerformanceProvider } from '@core/services/performance/PerformanceProvider';
import { CommonActions, createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { secureTokenStore } from '../../session/secure-token-store';
import { createTabs } from '../TabNavigator';
import { TabBar } from './TabBar';

const mockNavigateTo = jest.fn();
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigateTo: mockNavigateTo }),
}));

const routes = TAB_BAR_ITEMS.map(({ route }) => ({ key: `${route}-key`, name: route }));
const navigation = { navigate: jest.fn(), emit: jest.fn() };

function draw({ isMonitored = false } = {}) {
  render(
    <Provider store={store}>
      <PerformanceProvider enabled={isMonitored}>
        <SheetControlProvider>
          <TabBar state={{ routes, index: 0 } as never} navigation={navigation} />
        </SheetControlProvider>
      </PerformanceProvider>
    </Provider>,
  );
}
const press = (name: string) => fireEvent.click(screen.getByRole('tab', { name }));
const frames = (count: number) => act(() => jest.advanceTimersByTime(count * 16));
const selected = () => screen.getByRole('tab', { selected: true }).textContent;

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  store.dispatch(setIsNavigationTabPressed(false));
  secureTokenStore.setTokens({});
});

test('the pressed tab is marked at once; of quick presses only the last one navigates', () => {
  draw();
  press('Nearby');
  press('Travel');
  expect(selected()).toBe('Travel');
  expect(navigation.navigate).not.toHaveBeenCalled();
  frames(2);
  expect(navigation.navigate.mock.calls).toEqual([['TravelHome', undefined, { merge: false }]]);
  frames(2);
  expect(store.getState().navigationTabs.isNavigationTabPressed).toBe(true);
});

test('a gated tab needs both tokens', () => {
  draw();
  secureTokenStore.setTokens({ idToken: 'a' });
  press('Wallet');
  frames(3);
  expect(mockNavigateTo).toHaveBeenCalledWith('LoginPrompt', { successParams: { screenName: 'WalletHome' } });
  expect(navigation.navigate).not.toHaveBeenCalled();
  expect(selected()).toBe('For you');

  secureTokenStore.setTokens({ idToken: 'a', accessToken: 'b' });
  press('Wallet');
  frames(2);
  expect(navigation.navigate.mock.lastCall?.[0]).toBe('WalletHome');
});

test('a press on the open tab leads to its top', () => {
  draw();
  press('For you');
  expect(navigation.emit).toHaveBeenCalledWith({
    type: 'tabPress',
    target: 'CatalogHome-key',
    canPreventDefault: true,
  });
});

test('the performance monitor, when it is on, learns how long a press took', () => {
  const marks = () => performanceMonitor.getNavigationEvents(0).map(({ event, tabName }) => `${event} ${tabName}`);
  draw({ isMonitored: true });
  press('Nearby');
  frames(2);
  press('Travel');
  frames(4);
  expect(marks()).toEqual(['tab_press Nearby', 'tab_press Travel', 'tab_focus Travel']);
});

const Blank = () => null;

test('Nearby and Rent come back with what was open there; a link’s request to another tab is over', () => {
  secureTokenStore.setTokens({ idToken: 'a', accessToken: 'b' });
  const Tabs = createTabs();
  const container = createNavigationContainerRef();
  render(
    <Provider store={store}>
      <PerformanceProvider enabled={false}>
        <SheetControlProvider>
          <NavigationContainer ref={container}>
            <Tabs.Navigator bar={TabBar}>
              {routes.map(({ name }) => (
                <Tabs.Screen key={name} name={name} component={Blank} />
              ))}
            </Tabs.Navigator>
          </NavigationContainer>
        </SheetControlProvider>
      </PerformanceProvider>
    </Provider>,
  );
  const open = { merchantId: 'osteria-lina' };
  for (const [name, label, kept] of [
    ['NeighborhoodHome', 'Nearby', open],
    ['RentHome', 'Rent', open],
    ['TravelHome', 'Travel', undefined],
  ] as const) {
    act(() => container.dispatch(CommonActions.navigate(name, open)));
    press('For you');
    frames(3);
    press(label);
    frames(3);
    expect(container.getCurrentRoute()).toMatchObject({ name, params: kept });
  }
});
