import { CreditCategory } from '@core/features/loyalty-credits/types';
import { useLoyaltyCredits } from '@core/features/loyalty-credits/use-loyalty-credits';
import { useCard } from '@core/features/zelk-card/use-card';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { fireEvent, screen } from '@testing-library/react';
import { showCardScreen } from '../../parts/test-support';
import CardlessApplicationScreen from './screens/CardlessApplicationScreen';

jest.mock('@app/teams/operations/features/web-session/screens/SSO', () => ({
  __esModule: true,
  default: ({ onClose }: { onClose: () => void }) => (
    <button type="button" onClick={onClose}>
      Close website
    </button>
  ),
}));

function Wallet() {
  const { isCardholder } = useCard();
  const { credits } = useLoyaltyCredits({ isAuthenticated: true, category: CreditCategory.Hotel });
  const { navigateTo } = useZelkNavigation();
  const apply = () => navigateTo('CardApplicationScreen', { tier: 'TOLVO' });
  return (
    <button type="button" onClick={apply}>
      {isCardholder ? `Has a card and ${credits.length} credit` : 'Apply'}
    </button>
  );
}

test('a card that was opened on the web site is there with its credit when the member comes back from it', async () => {
  let isActiveCardholder = false;
  const get = async ({ url }: { url: string }) => ({
    data: url.endsWith('/attributes')
      ? { isActiveCardholder, cardApplicationMinAppVersion: '999.0.0' }
      : { instances: isActiveCardholder ? [{ id: 'hotel-credit' }] : [] },
  });
  showCardScreen(Wallet, { get }, {}, { CardApplicationScreen: CardlessApplicationScreen });
  fireEvent.click(await screen.findByText('Apply'));
  isActiveCardholder = true;
  fireEvent.click(await screen.findByText('Close website'));
  await screen.findByText('Has a card and 1 credit');
});
