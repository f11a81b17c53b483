import { act, renderHook } from '@testing-library/react';
import { usePropertyFees } from './fees';

const fees = [
  { feeId: 'water', name: 'Water', amount: '25.00', isRequired: true, frequencyCode: 'monthly' },
  { feeId: 'pet', name: 'Pet deposit', amount: '1,200.00', isRequired: false, frequencyCode: 'once' },
  { feeId: 'gym', name: 'Gym', amount: '99.00', isRequired: false, frequencyCode: 'yearly' },
];

test('only optional monthly and one-time fees add to the rent', () => {
  const { result } = renderHook(() => usePropertyFees({ fees, totalRentWithFeesCents: 2025_00 }));
  const listed = () => result.current.updatedFeesFiltered.map(({ amount }) => amount);
  expect([result.current.totalRentWithFees, listed()]).toEqual([2025, ['25.00']]);

  act(() => result.current.setVirtualFeeCounts({ water: 3, pet: 2, gym: 1 }));
  expect([result.current.totalRentWithFees, listed()]).toEqual([4425, ['75.00', '2400.00', '99.00']]);
});
