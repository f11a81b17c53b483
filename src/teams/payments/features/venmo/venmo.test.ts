import type { VenmoPaymentMethod } from '@core/features/wallet/types';
import { sanitizeUserAgent } from '@platform/venmo-link/user-agent';
import { currencyRegex } from './out-of-network';
import { getVenmoEstimatedPoints } from './rules';

test('a user agent is cut to printable characters, or gives way to the app’s name', () => {
  expect(sanitizeUserAgent('Café\n1.0')).toBe('Caf1.0');
  expect(sanitizeUserAgent('a'.repeat(600))).toHaveLength(500);
  for (const unusable of [undefined, '  ', 'é\n'])
    expect(sanitizeUserAgent(unusable)).toMatch(/^ZelkMobile\/\S+ \(\w+; /);
});

test('an amount has separated thousands and two decimals or none', () => {
  const amounts = ['1,250.00', '0.50', '999', '01', '1250', '1.5', '-1'];
  expect(amounts.filter((amount) => currencyRegex.test(amount))).toEqual(['1,250.00', '0.50', '999']);
});

test.each([
  ['$500.00', 100, 250],
  ['$5.00', 99.99, 49],
  ['$500.00', 0, 0],
])('with a balance of %s and a credit card behind it, $%d earns %d points', (currentBalance, amount, points) => {
  const method: VenmoPaymentMethod = {
    __source: 'venmo',
    id: -2,
    uuid: 'ada',
    alias: 'Venmo',
    primaryFIType: 'BALANCE',
    currentBalance,
    secondaryFIType: 'CREDIT',
  };
  expect(getVenmoEstimatedPoints(method, amount)).toBe(points);
});
