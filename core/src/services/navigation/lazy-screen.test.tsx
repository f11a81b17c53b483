import { retryFailed } from '@platform/connectivity/failed-requests';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Component, createElement, lazy, type ReactNode, Suspense } from 'react';
import { lazyPart, lazyScreen, ScreenPlaceholder, untilLoaded } from './lazy-screen';

/** Shows a failure until it is pressed. */
class Boundary extends Component<{ children: ReactNode }> {
  override state = { hasFailed: false };
  static getDerivedStateFromError = () => ({ hasFailed: true });
  override render() {
    if (!this.state.hasFailed) return this.props.children;
    return (
      <button type="button" onClick={() => this.setState({ hasFailed: false })}>
        again
      </button>
    );
  }
}

const draw = (part: ReactNode) =>
  render(
    <Boundary>
      <ScreenPlaceholder value="loading">
        <Suspense fallback="loading">{part}</Suspense>
      </ScreenPlaceholder>
    </Boundary>,
  );

function failingOnce() {
  const load = jest.fn(async () => ({ default: () => <>here</> }));
  return load.mockRejectedValueOnce(new Error('offline'));
}

type Load = ReturnType<typeof failingOnce>;

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.spyOn(console, 'warn').mockImplementation(() => {});
});

/** The navigator asks for the component each time it draws the screen. */
function Scene({ getComponent }: { getComponent: () => unknown }) {
  const Screen = getComponent() as () => ReactNode;
  return <Screen />;
}

test.each([
  ['screen', (load: Load) => <Scene getComponent={lazyScreen(load)} />],
  ['part', (load: Load) => createElement(lazyPart(load))],
])('a %s that could not be loaded says so, and comes when it is tried again', async (_, make) => {
  const load = failingOnce();
  draw(make(load));
  await pass(1000);
  expect(load).toHaveBeenCalledTimes(1);
  fireEvent.click(screen.getByText('again'));
  await pass(1000);
  expect(screen.getByText('here')).toBeTruthy();
});

test.each([
  ['soon', 1000, () => pass(1000)],
  ['once the connection is back', 30_000, () => act(async () => retryFailed())],
])('what nobody waits for comes by itself %s', async (_, pauseMs, wait) => {
  const Late = lazy(untilLoaded(failingOnce(), pauseMs));
  draw(<Late />);
  await pass(500);
  expect(screen.getByText('loading')).toBeTruthy();
  await wait();
  expect(screen.getByText('here')).toBeTruthy();
});

test('a receipt is asked for once the checkout before it shows', async () => {
  const loadReceipt = jest.fn(async () => ({}));
  draw(<Scene getComponent={lazyScreen(async () => ({ default: () => <>here</> }), loadReceipt)} />);
  await act(async () => {});
  expect(screen.getByText('here')).toBeTruthy();
  expect(loadReceipt).not.toHaveBeenCalled();
  await pass(1000);
  expect(loadReceipt).toHaveBeenCalledTimes(1);
});
