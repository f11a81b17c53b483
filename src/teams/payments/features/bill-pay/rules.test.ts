import type { MortgageLoan, PaymentHome } from '@core/features/bill-pay/types';
import { act, renderHook } from '@testing-library/react';
import { useState } from 'react';
import { buildTabOptions } from './rules';
import { useRPPSLoanSelection } from './use-payment-tabs';

test('each loan has a tab, and another kind clears the choice of loan', () => {
  const claimedLoans = ['a', 'b'].map((id) => ({ id, loanNumberLastFour: '1234' }) as MortgageLoan);
  expect(buildTabOptions(['VENMO', 'RPPS'], claimedLoans).map(({ id }) => id)).toEqual(['VENMO', 'RPPS:a', 'RPPS:b']);
  const { result } = renderHook(() => {
    const [currentPaymentHome, onPaymentHomeChange] = useState<PaymentHome>('RPPS');
    return useRPPSLoanSelection({ currentPaymentHome, onPaymentHomeChange, loansData: { claimedLoans } });
  });
  const steps = [
    ['RPPS:b', 'RPPS:b', 'b'],
    ['VENMO', 'VENMO', undefined],
    ['RPPS', 'RPPS:a', 'a'],
  ];
  for (const [pressed = '', tabId, loanId] of steps) {
    act(() => result.current.handleTabSelect(pressed));
    expect([result.current.activeTabId, result.current.activeLoan?.id]).toEqual([tabId, loanId]);
  }
});

test.each([
  ['a loan that was just connected', 'a', 'a b', 'b'],
  ['the first loan of another home', 'a', 'b c', 'b'],
  ['the chosen loan, after another was disconnected', 'a b', 'b', 'b'],
])('%s is in front', (_, before, after, shown) => {
  const { result, rerender } = renderHook(
    ({ ids }: { ids?: string }) =>
      useRPPSLoanSelection({
        currentPaymentHome: 'RPPS',
        onPaymentHomeChange() {},
        loansData: ids ? { claimedLoans: ids.split(' ').map((id) => ({ id }) as MortgageLoan) } : undefined,
      }),
    { initialProps: { ids: before } as { ids?: string } },
  );
  if (before.includes('b')) act(() => result.current.handleTabSelect('RPPS:b'));
  rerender({});
  rerender({ ids: after });
  expect(result.current.activeLoan?.id).toBe(shown);
});
