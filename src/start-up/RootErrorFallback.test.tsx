import { ErrorBoundary, type FallbackProps } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { reportError } from '@core/services/errors/report-error';
import { restartApp } from '@platform/app-restart';
import { storePage } from '@platform/store-page';
import { updateService } from '@platform/updates';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Text } from 'react-native';
import { RootErrorFallback } from './RootErrorFallback';

jest.mock('@core/services/errors/report-error', () => ({ reportError: jest.fn() }));
jest.mock('@platform/app-restart', () => ({ restartApp: jest.fn() }));
jest.mock('@platform/updates', () => ({ updateService: { check: jest.fn(), fetch: jest.fn(), reload: jest.fn() } }));
const updates = jest.mocked(updateService);
const dispatch = jest.fn();

let isBroken = true;
function App() {
  if (isBroken) throw new Error('broken');
  return <Text>The app</Text>;
}
const Fallback = ({ resetError }: FallbackProps) => <RootErrorFallback dispatch={dispatch} resetError={resetError} />;

const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));

beforeEach(() => {
  isBroken = true;
  jest.clearAllMocks();
  jest.spyOn(console, 'error').mockImplementation(() => {});
});

const crash = () =>
  render(
    <ErrorBoundary FallbackComponent={Fallback}>
      <App />
    </ErrorBoundary>,
  );

test('going back draws the app again and keeps the member signed in', () => {
  updates.check.mockReturnValue(new Promise(() => {}));
  crash();
  isBroken = false;
  press('Go back');
  expect(screen.getByText('The app')).toBeTruthy();
  expect(dispatch).not.toHaveBeenCalled();
});

test('a restart waits for nothing', () => {
  updates.check.mockReturnValue(new Promise(() => {}));
  crash();
  press('Restart');
  expect(dispatch).toHaveBeenCalledTimes(1);
  expect(restartApp).toHaveBeenCalledTimes(1);
});

test('a store that doesn’t open is told to the member and reported', async () => {
  updates.check.mockReturnValue(new Promise(() => {}));
  jest.spyOn(storePage, 'open').mockRejectedValue(new Error('No store'));
  const alert = jest.spyOn(globalThis, 'alert').mockImplementation();
  crash();
  press('Open app store');
  await waitFor(() => expect(alert).toHaveBeenCalledWith(expect.stringContaining('Please search')));
  expect(reportError).toHaveBeenCalled();
});

test('an update that may help is offered, and again when it couldn’t download', async () => {
  updates.check.mockResolvedValue({ isAvailable: true });
  updates.fetch.mockRejectedValueOnce(new Error('offline'));
  crash();
  await screen.findByText(/An update may fix this/);
  press('Update and restart');
  await screen.findByText(/couldn’t download/);
  press('Update and restart');
  expect(updates.fetch).toHaveBeenCalledTimes(2);
});

test.each([
  ['4.10.0', '4.9.9', true],
  ['4.2', '4.2.0', false],
  ['4.2.1', '4.2', true],
])('%s is newer than %s: %s', (first, second, isNewer) => {
  expect(new RootErrorFallback({ dispatch }).isNewerVersion(first, second)).toBe(isNewer);
});
