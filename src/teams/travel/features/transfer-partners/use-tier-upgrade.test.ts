import { act, renderHook } from '@testing-library/react';
import { useTierUpgradeUI } from './use-tier-upgrade';

jest.mock('@core/services/content/use-content-query', () => ({
  useContentQuery: () => ({
    data: { loyaltyPartner: { upgradeDateLocked: 'Opens January 1', upgradeCashLocked: 'You need more Zelk Cash' } },
  }),
}));

test('once the upgrade has opened on an open page, a member learns what they lack', () => {
  jest.useFakeTimers({ now: Date.parse('2027-01-01T04:59:00Z') });
  const upgrade = {
    lpid: 'partner',
    upgradeData: { zelkCashCost: 50, currentZelkCash: 10, percentageBonus: 100 },
    isEligibleForUpgrade: false,
    startDate: '2027-01-01T05:00:00Z',
  };
  const { result } = renderHook(() => useTierUpgradeUI(upgrade));
  expect(result.current.description).toBe('Opens January 1');
  act(() => jest.advanceTimersByTime(120_000));
  expect(result.current.description).toBe('You need more Zelk Cash');
  jest.useRealTimers();
});
