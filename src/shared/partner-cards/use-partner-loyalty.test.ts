import type { WalletCreditCard } from '@core/features/wallet/types';
import { submit } from '@core/services/submission/submission';
import { act, renderHook, waitFor } from '@testing-library/react';
import { useLinkPartnerLoyalty, useOptOutPartnerLoyalty, usePartnerCardLoyaltyFlow } from './use-partner-loyalty';

const mockDiscover = jest.fn(async () => ({ data: { found: false } }));
const mockLink = jest.fn(async () => ({ data: { success: true } }));
let mockRefusal: object | undefined;
jest.mock('@core/features/partner-cards/requests', () => ({
  useDiscoverPartnerLoyaltyIdMutation: () => [mockDiscover],
  useLinkPartnerLoyaltyIdMutation: () => [mockLink, { isLoading: false }],
  useOptOutPartnerLoyaltyIdMutation: () => [async () => ({ error: mockRefusal }), { isLoading: false }],
}));
jest.mock('@core/features/wallet/requests', () => ({ useUpdateCardMembershipStatusMutation: () => [jest.fn()] }));
jest.mock('@travel/errors/use-travel-error', () => ({ useTravelError: () => ({}) }));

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

test('a member who has pressed “Pay” meanwhile is asked at the next checkout, not over the payment', async () => {
  const payment = Promise.withResolvers<object>();
  const options = { name: 'dinner', send: () => payment.promise, readAnswer: () => 'accepted' as const };
  const isPaid = submit(options, {});
  expect(await isAsked('c3')).toBe(false);
  payment.resolve({});
  await isPaid;
  expect(await isAsked('c3')).toBe(true);
});

test('a number that is typed in groups, as it is printed, is sent in one piece', async () => {
  const card = { partnerId: 'UNITED', cardId: 'c1' } as const;
  const onSuccess = jest.fn();
  const { result } = renderHook(() => useLinkPartnerLoyalty({ ...card, onSuccess }));
  await act(() => result.current.handleSubmit(' AB 123-456 '));
  expect(mockLink).toHaveBeenCalledWith({ ...card, loyaltyId: 'AB123456' });
  expect(onSuccess).toHaveBeenCalled();
});
