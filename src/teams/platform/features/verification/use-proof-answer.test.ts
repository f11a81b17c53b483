import { act, renderHook } from '@testing-library/react';
import { useProofAnswer } from './use-proof-answer';

test('a refused code is called wrong until the next one is typed', async () => {
  const { result } = renderHook(() => useProofAnswer(() => Promise.reject({ status: 400 })));
  await act(async () => result.current.step.onSubmit('123456'));
  expect(result.current.step.error).toBeDefined();
  act(() => result.current.setAnswer('6'));
  expect(result.current.step.error).toBeUndefined();
});
