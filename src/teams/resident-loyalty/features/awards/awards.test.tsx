import { LoyaltyProvider } from '@core/features/loyalty/LoyaltyProvider';
import { screen } from '@testing-library/react';
import { showAtHome } from '../../parts/test-support';
import ResidentAwards from './screens/ResidentAwards';

const UNREADABLE = { id: 'escrow_lease', availablePoints: 'many' };
const GIFT = {
  id: 'gift',
  campaignType: 'RESIDENT_BIRTHDAY',
  bundles: [{ id: 'points', items: [{ id: 'p', amount: 500, unit: 'FIXED_POINT_AMOUNT', amountStrategy: 'POINTS' }] }],
};

test.each([
  ['nothing', [], [], 'Nothing to claim right now'],
  ['points that can’t be read', [UNREADABLE], [], 'We couldn’t load your awards'],
  ['such points and a gift', [UNREADABLE], [GIFT], 'Birthday Offer'],
])('a property that awarded %s', async (_, accounts, options, text) => {
  const answers = { '/residential/escrow/accounts': { accounts }, '/residential/escrow/award-options': options };
  const awards = (
    <LoyaltyProvider isAuthenticated={false}>
      <ResidentAwards />
    </LoyaltyProvider>
  );
  showAtHome(awards, { answers });
  expect(await screen.findByText(text)).toBeTruthy();
});
