import { asCents, type Cents } from '@core/services/format/money';
import { act, renderHook } from '@testing-library/react';
import { usePaymentBreakdown } from './payment-breakdown';

type Method = 'A' | 'B';
const balances = (A: number, B: number): Record<Method, Cents> => ({ A: asCents(A), B: asCents(B) });

function render(total: number, start = balances(3000, 100_000)) {
  return renderHook(({ amount, available }) => usePaymentBreakdown(amount, available), {
    initialProps: { amount: asCents(total), available: start },
  });
}

test('methods pay in the order in which they were first asked, each within its balance', () => {
  const { result } = render(5000);
  const ask = (method: Method, value: number) => act(() => result.current.setAmount(method, asCents(value)));

  ask('A', 4000);
  expect(result.current).toMatchObject({ appliedAmounts: { A: 3000, B: 0 }, totalRemainingCents: 2000 });
  ask('B', 5000);
  expect(result.current).toMatchObject({ appliedAmounts: { A: 3000, B: 2000 }, totalRemainingCents: 0 });
  expect([result.current.getMaxForMethod('A'), result.current.getMaxForMethod('B')]).toEqual([3000, 2000]);

  ask('A', 500);
  expect(result.current).toMatchObject({ applicationOrder: ['A', 'B'], appliedAmounts: { A: 500, B: 4500 } });
  ask('A', 0);
  expect(result.current).toMatchObject({ applicationOrder: ['B'], appliedAmounts: { A: 0, B: 5000 } });
  ask('A', 1000);
  expect(result.current).toMatchObject({ applicationOrder: ['B', 'A'], appliedAmounts: { A: 0, B: 5000 } });

  act(() => result.current.reset());
  expect(result.current).toMatchObject({ amounts: { A: 0, B: 0 }, applicationOrder: [], totalRemainingCents: 5000 });
});

test('a new total or balance changes what is paid in the same render, and keeps what was asked', () => {
  const { result, rerender } = render(5000);
  act(() => result.current.setAmount('A', asCents(3000)));
  act(() => result.current.setAmount('B', asCents(2000)));
  rerender({ amount: asCents(2500), available: balances(3000, 100_000) });
  expect(result.current).toMatchObject({ appliedAmounts: { A: 2500, B: 0 }, amounts: { A: 3000, B: 2000 } });
  rerender({ amount: asCents(0), available: balances(3000, 100_000) });
  expect(result.current).toMatchObject({ appliedAmounts: { A: 0, B: 0 }, totalRemainingCents: 0 });
  rerender({ amount: asCents(5000), available: balances(100, 100_000) });
  expect(result.current).toMatchObject({ appliedAmounts: { A: 100, B: 2000 }, totalRemainingCents: 2900 });
});
