import { act, fireEvent, render, screen } from '@testing-library/react';
import { showErrorBanner } from './banners';
import { presentedToasts, toastPresenter } from './presenter';
import { showToast, type ToastRequest } from './show-toast';
import { ToastHost } from './ToastHost';

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  act(() => {
    for (const toast of presentedToasts()) toastPresenter.dismiss(toast.key);
  });
  jest.useRealTimers();
});

const pass = (time: number) => act(() => jest.advanceTimersByTime(time));
const texts = () => presentedToasts().map(({ text }) => text);
const show = (request: ToastRequest) => act(() => showToast(request));

test.each<[string, ToastRequest, object]>([
  ['only a title', { title: 'Saved' }, { duration: 5000, position: 'top-center', id: undefined }],
  ['at the bottom', { title: 'Saved', animationType: 'BOTTOM' }, { position: 'bottom-center' }],
  ['"bottom" in small letters', { title: 'Saved', animationType: 'bottom' }, { position: 'top-center' }],
  ['staying', { title: 'Saved', duration: 3000, requireDismiss: true }, { duration: Number.POSITIVE_INFINITY }],
  ['an empty id', { title: 'Saved', id: '' }, { id: undefined }],
])('a request with %s', (_, request, expected) => {
  show(request);
  expect(presentedToasts()[0]).toMatchObject(expected);
  expect(presentedToasts()[0]?.card).toMatchObject({ type: 'regular', showClose: Boolean(request.requireDismiss) });
});

test('a toast leaves when its time is over; one that replaces it by id gets its own time', () => {
  render(<ToastHost />);
  show({ title: 'No rooms', id: 'hotel', duration: 3000 });
  pass(2000);
  show({ title: 'Still no rooms', id: 'hotel', duration: 3000 });
  pass(2000);
  expect(texts()).toEqual(['Still no rooms']);
  pass(1000);
  expect(texts()).toEqual([]);
});

test('the long reason of a refusal stays until it can be read', () => {
  render(<ToastHost />);
  const reason =
    'FedEx doesn’t deliver to PO boxes. Choose another delivery method, or enter the street address instead.';
  act(() => showErrorBanner('We couldn’t mail your check', reason));
  pass(8000);
  expect(texts()).toEqual([`We couldn’t mail your check. ${reason}`]);
  pass(2000);
  expect(texts()).toEqual([]);
});

test('the third passing toast waits for its turn and then has its whole time', () => {
  render(<ToastHost />);
  for (const title of ['1', '2', '3']) show({ title, duration: 3000 });
  pass(3000);
  expect(texts()).toEqual(['3']);
  pass(2900);
  expect(texts()).toEqual(['3']);
  pass(100);
  expect(texts()).toEqual([]);
});

test('a toast that comes up while the member is in another app has its whole time when they return', () => {
  render(<ToastHost />);
  const visibility = jest.spyOn(document, 'visibilityState', 'get');
  const turnTo = (state: DocumentVisibilityState) => {
    visibility.mockReturnValue(state);
    act(() => void document.dispatchEvent(new Event('visibilitychange')));
  };
  turnTo('hidden');
  show({ title: 'Your message wasn’t sent', duration: 3000 });
  pass(60_000);
  turnTo('visible');
  pass(2900);
  expect(texts()).toEqual(['Your message wasn’t sent']);
  pass(100);
  expect(texts()).toEqual([]);
  visibility.mockRestore();
});

test('a toast that asks for it stays until the member closes it', () => {
  render(<ToastHost />);
  const onClose = jest.fn();
  show({ title: 'Card frozen', requireDismiss: true, onClose });
  pass(60_000);
  expect(screen.getByText('Card frozen')).toBeTruthy();
  fireEvent.click(screen.getByRole('button', { name: 'Close' }));
  expect(onClose).toHaveBeenCalledTimes(1);
  pass(1000);
  expect(screen.queryByText('Card frozen')).toBeNull();
});

test('a sign-out takes away what would stay for the next member', () => {
  show({ title: 'Card frozen', requireDismiss: true });
  show({ title: 'Signed out' });
  act(() => toastPresenter.endSession());
  pass(0);
  expect(texts()).toEqual(['Signed out']);
});

test('a press acts and sends the toast away, and the presenter says when it has left', () => {
  render(<ToastHost />);
  const [onPress, onDismiss] = [jest.fn(), jest.fn()];
  act(() => void toastPresenter.show({ title: 'Tap to retry.', onPress }, { id: 'auth', onDismiss }));
  fireEvent.click(screen.getByText('Tap to retry.'));
  expect([onPress.mock.calls.length, onDismiss.mock.calls.length]).toEqual([1, 1]);
  act(() => toastPresenter.dismiss('auth'));
  expect(onDismiss).toHaveBeenCalledTimes(1);
});

test('a press sends away a toast that only tells something, even while the mouse holds it', () => {
  render(<ToastHost />);
  show({ title: 'Link copied' });
  fireEvent.pointerEnter(screen.getByText('Link copied'));
  pass(60_000);
  expect(texts()).toEqual(['Link copied']);
  fireEvent.click(screen.getByText('Link copied'));
  expect(texts()).toEqual([]);
  show({ title: 'Card frozen', requireDismiss: true });
  fireEvent.click(screen.getByText('Card frozen'));
  expect(texts()).toEqual(['Card frozen']);
});

test('a toast that its own press shows again stays', () => {
  render(<ToastHost />);
  const search = () => showToast({ title: 'No rooms. Tap to retry.', id: 'hotel', onPress: search });
  act(search);
  fireEvent.click(screen.getByText('No rooms. Tap to retry.'));
  expect(texts()).toEqual(['No rooms. Tap to retry.']);
});

test('a banner is shown and announced without a screen of its own', () => {
  render(<ToastHost />);
  act(() => showErrorBanner('No connection', 'Check your network.'));
  expect(screen.getByText('Check your network.').closest('[aria-live=polite]')).not.toBeNull();
  expect(texts()).toEqual(['No connection. Check your network.']);
});

test('a failure that comes up again while it is still shown is new to a browser’s screen reader', () => {
  render(<ToastHost />);
  const fail = () => act(() => showErrorBanner('We couldn’t save this home.'));
  fail();
  const first = screen.getByText('We couldn’t save this home.');
  fail();
  expect(screen.getByText('We couldn’t save this home.')).not.toBe(first);
});
