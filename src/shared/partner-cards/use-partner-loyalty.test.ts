import type { WalletCreditCard } from '@core/features/wallet/types';
import { act, renderHook, waitFor } from '@testing-library/react';
import { useOptOutPartnerLoyalty, usePartnerCardLoyaltyFlow } from './use-partner-loyalty';

const mockDiscover = jest.fn(async () => ({ data: { found: false } }));
let mockRefusal: object | undefined;
jest.mock('@core/features/partner-cards/requests', () => ({
  useDiscoverPartnerLoyaltyIdMutation: () => [mockDiscover],
  useOptOutPartnerLoyaltyIdMutation: () => [async () => ({ error: mockRefusal }), { isLoading: false }],
}));
jest.mock('@core/features/wallet/requests', () => ({ useUpdateCardMembershipStatusMutation: () => [jest.fn()] }));
jest.mock('@travel/errors/use-travel-error', () => ({}));

async function isAsked(uuid: string) {
  mockDiscover.mockClear();
  const selectedCard = { id: 1, uuid, issuer: 'thirdparty', cardProduct: 'UNITED_CARD' } as WalletCreditCard;
  const { result } = renderHook(() => usePartnerCardLoyaltyFlow({ selectedCard }));
  await waitFor(() => expect(mockDiscover).toHaveBeenCalled());
  await waitFor(() => expect(result.current.isDiscoveringLoyaltyId).toBe(false));
  return result.current.shouldShowManualLinkingModal;
}

test('a member who wants to add no number isn’t asked again, though the service forgets it', async () => {
  const { result } = renderHook(() => useOptOutPartnerLoyalty({ partnerId: 'UNITED', cardId: 'c1' }));
  mockRefusal = { code: 'NOT_NOW' };
  await act(() => result.current.handleOptOut());
  expect(await isAsked('c1')).toBe(true);
  mockRefusal = undefined;
  await act(() => result.current.handleOptOut());
  expect(await isAsked('c1')).toBe(false);
  expect(await isAsked('c2')).toBe(true);
});
