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
