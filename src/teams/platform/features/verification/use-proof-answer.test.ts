/*
 * Follows one typed proof through refusal and correction. The second test holds two proofs open at
 * once and refuses them in turn, to show that a late refusal of the first leaves the second alone.
 */
import { act, renderHook } from '@testing-library/react';
import { useProofAnswer } from './use-proof-answer';

type Proof = ReturnType<typeof useProofAnswer>;

test('a refused code is called wrong until the next one is typed', async () => {
  const { result } = renderHook(() => useProofAnswer(() => Promise.reject({ status: 400 })));
  await act(async () => result.current.step.onSubmit('123456'));
  expect(result.current.step.error).toBeDefined();
  act(() => result.current.setAnswer('6'));
  expect(result.current.step.error).toBeUndefined();
});

test.each([
  ['code', 'another has been sent', (proof: Proof) => proof.clear()],
  ['password', 'it has been corrected', () => {}],
])('a %s that is refused once %s says nothing of that one, which can be entered meanwhile', async (_, __, next) => {
  const refusals: ((failure: unknown) => void)[] = [];
  // Each proof stays pending until its stored `reject` is called: `refusals[0]` belongs to 111111
  // and `refusals[1]` to 222222.
  const prove = () => new Promise<void>((_, reject) => refusals.push(reject));
  const { result } = renderHook(() => useProofAnswer(prove));
  act(() => result.current.step.onSubmit('111111'));
  act(() => next(result.current));
  // The change begins a new round and ends the submitting state; without that, the next submit
  // would be ignored while the first proof is pending.
  act(() => result.current.setAnswer('222222'));
  act(() => result.current.step.onSubmit('222222'));
  await act(async () => refusals[0]?.({ status: 400 }));
  expect(result.current.answer).toBe('222222');
  expect(result.current.step).toMatchObject({ error: undefined, isSubmitting: true });
  await act(async () => refusals[1]?.({ status: 400 }));
  expect(result.current.step).toMatchObject({ error: expect.any(String), isSubmitting: false });
});
