import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { MissingDetails } from './MissingDetails';

test.each([
  ['relationship', 'Your relationship to the primary holder'],
  ['memberId', 'Member ID'],
])('a missing %s is asked for at once', async (field, label) => {
  const store = createAppStore({ fetcher: { get: async () => ({ data: [] }) } } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <MissingDetails fields={[field]} />
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  expect(await screen.findAllByLabelText(new RegExp(label))).not.toHaveLength(0);
});
