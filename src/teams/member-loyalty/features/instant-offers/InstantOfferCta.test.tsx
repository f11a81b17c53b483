/*
 * Runs the offer row against mocked hooks and takes one offer through three activation attempts,
 * then swaps in a second offer. The mocks describe a signed-in member of tier Blue and supply no
 * loyalty record, so a row can read as activated only through its own state.
 */
import { showToast } from '@kit/toasts/show-toast';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { InstantOfferCta } from './InstantOfferCta';

const mockInvalidate = jest.fn();
jest.mock('@core/features/auth/selectors', () => ({ useAuth: () => ({ isAuthenticated: true }) }));
jest.mock('@core/features/loyalty/LoyaltyProvider', () => ({
  useLoyalty: () => ({ invalidateAvailablePoints: mockInvalidate }),
}));
jest.mock('@core/features/loyalty/use-tier', () => ({ useTier: () => ({ currentTier: { displayName: 'Blue' } }) }));
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({ useZelkNavigation: () => ({}) }));
jest.mock('@core/services/time/use-time', () => ({ useTimestamp: () => 0 }));
jest.mock('@kit/toasts/show-toast', () => ({ showToast: jest.fn() }));

/**
 * With no activeTime, eligibility flag or minimum version, the row starts in its open state and
 * shows Activate.
 */
const offer = (offerId: string) => ({ offerId, tieredCtaGroup: { baseCta: { title: 'Double points' } } });
const activate = () => act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Activate' })));

test('an offer reads as activated only once that is certain, and the next offer starts fresh', async () => {
  // The attempts in order are a refusal, an unknown outcome and a success. Any later call would
  // succeed too.
  const onActivate = jest
    .fn()
    .mockRejectedValueOnce(new Error('Unavailable'))
    .mockResolvedValueOnce(false)
    .mockResolvedValue(true);
  const { rerender } = render(<InstantOfferCta offer={offer('first')} onActivate={onActivate} />);
  await activate();
  // The toast is soon gone.
  expect(screen.queryByText(/^We couldn’t activate this offer/)).not.toBeNull();
  await activate();
  expect(screen.queryByText(/^We couldn’t activate this offer/)).toBeNull();
  expect(screen.queryByText('Activated')).toBeNull();
  await activate();
  expect(screen.queryByText('Activated')).not.toBeNull();
  // Three attempts give two toasts, because a result of false leaves the row silent.
  expect(jest.mocked(showToast).mock.calls.map(([{ type }]) => type)).toEqual(['negative', 'positive']);
  expect(mockInvalidate).toHaveBeenCalledTimes(1);

  // The second offer has the same title, so only its offerId can make the row drop its old state.
  rerender(<InstantOfferCta offer={offer('second')} onActivate={onActivate} />);
  expect(screen.queryByText('Activated')).toBeNull();
});
