import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { reportError } from '@core/services/errors/report-error';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { recordedReplay } from '@platform/session-replay';
import { fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { ErrorBoundary, withErrorBoundary } from './ErrorBoundary';
import { FallbackScreen } from './FallbackScreen';

jest.mock('@core/services/errors/report-error', () => ({ reportError: jest.fn() }));
// It needs the app's navigator.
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

const { useGetNamesQuery } = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getNames: build.query<{ names: string[] }, void>({ query: () => ({ method: 'get', url: '/names' }) }),
  }),
});
const Names = () => <Text>{useGetNamesQuery().data?.names.join(', ')}</Text>;
const Header = () => <Text>{useGetNamesQuery().data ? 'loaded' : 'loading'}</Text>;

test.each([
  ['nothing else uses', null],
  ['another component still uses', <Header key="header" />],
])('"Try again" replaces a bad cached response that %s', async (_, header) => {
  const get = jest
    .fn()
    .mockResolvedValueOnce({ data: { names: null } })
    .mockResolvedValue({ data: { names: ['Ada', 'Ben'] } });
  render(
    <Provider store={createAppStore({ fetcher: { get } } as unknown as ThunkExtra)}>
      {header}
      <ErrorBoundary>
        <Names />
      </ErrorBoundary>
    </Provider>,
  );
  fireEvent.click(await screen.findByText('Try again'));
  expect(await screen.findByText('Ada, Ben')).toBeTruthy();
  expect(report).toHaveBeenCalledTimes(1);
});

test('a list’s row that couldn’t draw one record draws the next one', () => {
  const Row = withErrorBoundary(
    ({ name }: { name: string | undefined; onPress: () => void }) => <Text>{name?.toUpperCase() ?? Widget()}</Text>,
    () => <Text>broken row</Text>,
  );
  const { rerender } = render(<Row name={undefined} onPress={() => {}} />);
  rerender(<Row name={undefined} onPress={() => {}} />);
  expect(screen.getByText('broken row')).toBeTruthy();
  expect(report).toHaveBeenCalledTimes(1);
  rerender(<Row name="ada" onPress={() => {}} />);
  expect(screen.getByText('ADA')).toBeTruthy();
});
