import { reportError } from '@core/services/errors/report-error';
import { recordedReplay } from '@platform/session-replay';
import { fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { ErrorBoundary, withErrorBoundary } from './ErrorBoundary';
import { FallbackScreen } from './FallbackScreen';

jest.mock('@core/services/errors/report-error', () => ({ reportError: jest.fn() }));
// It needs the app's navigator.
jest.mock('@kit/surfaces/headers/Header', () => ({ Header: () => null }));
const report = jest.mocked(reportError);

let isBroken = true;
function Widget() {
  if (isBroken) throw new Error('broken');
  return <Text>whole</Text>;
}

beforeEach(() => {
  isBroken = true;
  report.mockClear();
  jest.spyOn(console, 'error').mockImplementation(() => {});
});

test('a failure is reported by the nearest boundary, and the part can be tried again', () => {
  render(
    <ErrorBoundary source="outer">
      <Text>beside</Text>
      <ErrorBoundary>
        <Widget />
      </ErrorBoundary>
    </ErrorBoundary>,
  );
  expect(screen.getByText('Something went wrong.')).toBeTruthy();
  expect(screen.getByText('beside')).toBeTruthy();
  expect(report.mock.calls).toEqual([[expect.any(Error), expect.objectContaining({ source: 'error-boundary' })]]);

  fireEvent.click(screen.getByText('Try again'));
  expect(report).toHaveBeenCalledTimes(2);
  isBroken = false;
  fireEvent.click(screen.getByText('Try again'));
  expect(screen.getByText('whole')).toBeTruthy();
});

test('a widget has a fallback and a name of its own; whoever takes the error reports it', () => {
  const Guarded = withErrorBoundary(Widget, () => <Text>nothing to see</Text>);
  const onError = jest.fn();
  render(
    <>
      <Guarded />
      <ErrorBoundary onError={onError} FallbackComponent={() => null}>
        <Widget />
      </ErrorBoundary>
    </>,
  );
  expect(screen.getByText('nothing to see')).toBeTruthy();
  expect(onError).toHaveBeenCalledTimes(1);
  expect(report.mock.calls).toEqual([
    [expect.any(Error), expect.objectContaining({ source: 'widget-error-boundary' })],
  ]);
});

test('a whole screen can have the shared page in its place, which notes that it was shown', () => {
  const Guarded = withErrorBoundary(Widget, FallbackScreen);
  render(<Guarded />);
  expect(screen.getByText('Please try again later.')).toBeTruthy();
  expect(recordedReplay.events().at(-1)?.properties).toEqual({ screen: undefined, context: 'Travel' });
});
