import { addToast, type QueuedToast, toastsOnScreen, withLeaving } from './toast-queue';

let turn = 0;
const toast = (text: string, more: Partial<QueuedToast> = {}): QueuedToast => ({
  turn: ++turn,
  text,
  position: 'top-center',
  duration: 5000,
  ...more,
});
const queue = (...toasts: QueuedToast[]) => toasts.reduce<QueuedToast[]>(addToast, []);
const texts = (toasts: QueuedToast[]) => toasts.map(({ text }) => text);

test.each([
  ['different texts queue', [toast('Saved'), toast('Sent')], ['Saved', 'Sent']],
  [
    'the same id replaces in place',
    [toast('No', { id: 'a' }), toast('Sent'), toast('Yes', { id: 'a' })],
    ['Yes', 'Sent'],
  ],
  ['the same text is not shown twice', [toast('Failed'), toast('Failed')], ['Failed']],
  [
    'the same text under two ids is',
    [toast('Failed', { id: 'a' }), toast('Failed', { id: 'b' })],
    ['Failed', 'Failed'],
  ],
  ['cards without a text are never taken for one another', [toast(''), toast('')], ['', '']],
])('%s', (_, requests, expected) => {
  expect(texts(queue(...requests))).toEqual(expected);
});

test('a repeated toast starts its time anew', () => {
  const [first, again] = [toast('Failed'), toast('Failed')];
  expect(queue(first, again)[0]?.turn).toBe(again.turn);
});

test('two passing toasts show at an edge, the next waits; those that stay block nobody', () => {
  const stays = toast('Stays', { duration: Number.POSITIVE_INFINITY });
  const toasts = queue(stays, toast('1'), toast('2'), toast('3'), toast('below', { position: 'bottom-center' }));
  expect(texts(toastsOnScreen(toasts, 'top-center'))).toEqual(['Stays', '1', '2']);
  expect(texts(toastsOnScreen(toasts, 'bottom-center'))).toEqual(['below']);
});

test('a dismissed toast keeps its place until it has left', () => {
  const [a, b, c] = ['a', 'b', 'c'].map((key) => ({ key }));
  const drawn = withLeaving(withLeaving([], [a, b] as { key: string }[]), [b, c] as { key: string }[]);
  expect(drawn.map(({ toast, isLeaving }) => [toast.key, isLeaving])).toEqual([
    ['a', true],
    ['b', false],
    ['c', false],
  ]);
});
