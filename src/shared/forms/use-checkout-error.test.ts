import { act, renderHook } from '@testing-library/react';
import { useCheckoutError } from './use-checkout-error';

test('a press with something missing says so until it is there, and hides no later refusal', () => {
  const { result, rerender } = renderHook(({ unmet }: { unmet?: string }) => useCheckoutError(unmet), {
    initialProps: { unmet: 'Enter the code.' as string | undefined },
  });
  expect(result.current.error).toBeUndefined();
  act(() => expect(result.current.begin()).toBe(false));
  expect(result.current.error).toBe('Enter the code.');

  rerender({ unmet: undefined });
  expect(result.current.error).toBeUndefined();
  act(() => result.current.setError('Card declined.'));
  expect(result.current.error).toBe('Card declined.');

  act(() => expect(result.current.begin()).toBe(true));
  expect(result.current.error).toBeUndefined();
});

test('a refusal of one card says nothing about another', () => {
  const { result, rerender } = renderHook(
    ({ cardId }: { cardId?: number }) => useCheckoutError(undefined, { cardId, details: undefined }),
    {
      initialProps: { cardId: 1 as number | undefined },
    },
  );
  act(() => result.current.setError('Card declined.'));
  // The card has left the wallet.
  rerender({ cardId: undefined });
  expect(result.current.error).toBe('Card declined.');
  rerender({ cardId: 2 });
  expect(result.current.error).toBeUndefined();

  rerender({ cardId: undefined });
  act(() => result.current.setError('Choose how you’d like to pay.'));
  rerender({ cardId: 2 });
  expect(result.current.error).toBeUndefined();
});

test('a refusal of the travelers goes once one of them is corrected', () => {
  const { result, rerender } = renderHook(({ names }) => useCheckoutError(undefined, { cardId: 1, details: names }), {
    initialProps: { names: ['Mia'] },
  });
  act(() => result.current.setError('Please check the passenger details.'));
  rerender({ names: ['Mia'] });
  expect(result.current.error).toBe('Please check the passenger details.');
  rerender({ names: ['Maya'] });
  expect(result.current.error).toBeUndefined();
});

test('whoever chooses something else while they pay still hears that it was refused', () => {
  const { result, rerender } = renderHook((choices) => useCheckoutError(undefined, choices), {
    initialProps: { cardId: 1, details: 'tip' },
  });
  const { setError } = result.current;
  rerender({ cardId: 2, details: 'no tip' });
  act(() => setError('Card declined.'));
  expect(result.current.error).toBe('Card declined.');
});
