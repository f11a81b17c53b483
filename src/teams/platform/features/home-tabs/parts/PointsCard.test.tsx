import { initialLoyaltyUser } from '@core/features/loyalty/defaults';
import type { LoyaltyUser } from '@core/features/loyalty/types';
import { render, screen } from '@testing-library/react';
import { PointsCard } from './PointsCard';

const ada: LoyaltyUser = {
  ...initialLoyaltyUser,
  availablePoints: 24180,
  currentTierName: 'Silver Tier',
  tierPoints: 41800,
  currentTierPointThreshold: 25000,
  nextTierName: 'Gold Tier',
  nextTierPointThreshold: 50000,
};

test.each<[string, object, string]>([
  ['the way to the next status', {}, 'Zelk PointsSilver24,1808,200 points to Gold'],
  ['the highest status', { nextTierName: null, nextTierPointThreshold: null }, 'Zelk PointsSilver24,180'],
])('the points with %s', (_, change, text) => {
  const { container } = render(<PointsCard loyaltyUser={{ ...ada, ...change }} />);
  expect(container.textContent).toBe(text);
});

test('a screen reader says the way to the next status once', () => {
  render(<PointsCard loyaltyUser={ada} onPress={() => {}} />);
  expect(screen.getByRole('button', { name: /^Zelk Points ?Silver ?24,180 ?8,200 points to Gold$/ })).toBeTruthy();
});
