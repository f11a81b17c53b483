/*
 * Submits the terms through a post that fails and checks what the stage makes of the status it
 * then reads. A PENDING application must be polled for without an error text; a DRAFT one must
 * show the text and not be polled. The context is mocked, while the store and its requests are
 * real apart from the fetcher.
 */
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { ApplicationTerms } from './ApplicationTerms';

/**
 * Jest hoists jest.mock above this line and lets its factory refer to outside variables only if
 * their names begin with mock.
 */
const mockApplication = { applicationId: '1', startPolling: jest.fn() };
jest.mock('../ApplicationProvider', () => ({
  useApplication: () => mockApplication,
  useStageContent: () => undefined,
}));

const Stack = createNativeStackNavigator();

test.each([
  ['PENDING', 1, 0],
  ['DRAFT', 0, 1],
])('after a lost answer, an application that is %s is awaited %d times', async (status, waits, messages) => {
  const fetcher = {
    get: async () => ({ data: { id: '1', cardProduct: 'SAPREL', status } }),
    post: async () => Promise.reject(new Error('Network Error')),
  };
  render(
    <Provider store={createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra)}>
      <ThemeProvider>
        <NavigationContainer>
          <Stack.Navigator>
            <Stack.Screen name="Terms" component={ApplicationTerms} />
          </Stack.Navigator>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  // Both rows share this mock, so calls from the row before are dropped.
  mockApplication.startPolling.mockClear();
  await act(async () => fireEvent.click(screen.getByText('Continue')));
  expect(mockApplication.startPolling).toHaveBeenCalledTimes(waits);
  expect(screen.queryAllByText(/couldn’t submit/)).toHaveLength(messages);
});
