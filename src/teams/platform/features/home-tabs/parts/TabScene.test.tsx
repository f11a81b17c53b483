import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { createTabs } from '../TabNavigator';

const Tabs = createTabs();
const navigation = createNavigationContainerRef<Record<string, undefined>>();

const Home = () => (
  <button type="button" onClick={() => navigation.navigate('Rent')}>
    Pay your rent
  </button>
);
const Rent = () => <h1>Balance due</h1>;

test('the keyboard goes along with a link to another tab, and back to the link', () => {
  render(
    <NavigationContainer ref={navigation}>
      <Tabs.Navigator>
        <Tabs.Screen name="Home" component={Home} />
        <Tabs.Screen name="Rent" component={Rent} />
      </Tabs.Navigator>
    </NavigationContainer>,
  );
  const link = screen.getByText('Pay your rent');
  link.focus();
  fireEvent.click(link);
  expect(document.activeElement?.textContent).toBe('Balance due');
  act(() => navigation.goBack());
  expect(document.activeElement).toBe(link);
});
