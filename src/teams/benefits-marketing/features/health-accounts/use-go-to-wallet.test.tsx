import { createStack } from '@app/navigation/create-stack';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { NavigationContainer, StackActions } from '@react-navigation/native';
import { act, render } from '@testing-library/react';
import { useLeaveLinking } from './use-go-to-wallet';

const Stack = createStack();
let leave: () => void;

function LinkingForm() {
  leave = useLeaveLinking(2);
  return null;
}

const Empty = () => null;

test('linking that ends beneath another screen is left on the way back from there', () => {
  const routes = ['ReimbursementClaim', 'HealthcareProviderSearch', 'HealthcareProviderForm', 'AddHsaFsaCard'];
  render(
    <NavigationContainer
      ref={navigationRef}
      initialState={{ index: 2, routes: routes.slice(0, 3).map((name) => ({ name })) }}
    >
      <Stack.Navigator>
        {routes.map((name) => (
          <Stack.Screen key={name} name={name} component={name === 'HealthcareProviderForm' ? LinkingForm : Empty} />
        ))}
      </Stack.Navigator>
    </NavigationContainer>,
  );
  const shown = () => navigationRef.getCurrentRoute()?.name;
  act(() => navigationRef.dispatch(StackActions.push('AddHsaFsaCard')));
  act(() => leave());
  expect(shown()).toBe('AddHsaFsaCard');
  act(() => navigationRef.goBack());
  expect(shown()).toBe('ReimbursementClaim');
});
