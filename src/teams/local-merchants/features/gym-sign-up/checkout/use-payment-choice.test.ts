import type { WalletCreditCard } from '@core/features/wallet/types';
import { renderHook } from '@testing-library/react';
import { useState } from 'react';
import { useAllPaymentMethods } from './payment-methods';
import { usePaymentPrefill } from './use-payment-choice';

jest.mock('./payment-methods', () => ({ useAllPaymentMethods: jest.fn() }));

const card = (id: number, createTime?: string) => ({ id, issuer: 'thirdparty', createTime }) as WalletCreditCard;

function useForm(initialId = '') {
  const [selectedId, setSelectedId] = useState(initialId);
  usePaymentPrefill({
    selectedId,
    pick: ([first]) => first,
    onChoose: ({ paymentMethodId }) => setSelectedId(paymentMethodId),
  });
  return selectedId;
}

const hold = (creditCards: WalletCreditCard[]) =>
  jest.mocked(useAllPaymentMethods).mockReturnValue({
    allPaymentMethods: creditCards,
    creditCards,
    bankAccounts: [],
    isLoading: false,
    canPay: () => true,
  });

test.each([
  ['the first card', [card(1), card(2)], 'card-1'],
  ['a card that the member has just added', [card(1), card(2, new Date().toISOString())], 'card-2'],
  ['nothing in place of a card that is gone', [card(2)], ''],
])('a membership is paid with %s', (_, cards, expected) => {
  hold([card(1)]);
  const { result, rerender } = renderHook(() => useForm());
  hold(cards);
  rerender();
  expect(result.current).toBe(expected);
});

test('a choice stands when the member comes back to the page right after they added another card', () => {
  hold([card(1), card(2, new Date().toISOString())]);
  expect(renderHook(() => useForm('card-1')).result.current).toBe('card-1');
});

test('a card that is replaced while the form is open pays by its new number', () => {
  const onChoose = jest.fn();
  const held = { ...card(1), uuid: 'former' };
  hold([held]);
  const { rerender } = renderHook(() => usePaymentPrefill({ selectedId: 'card-1', pick: () => undefined, onChoose }));
  hold([{ ...held, uuid: 'new' }]);
  rerender();
  expect(onChoose).toHaveBeenLastCalledWith(expect.objectContaining({ paymentMethodUuid: 'new' }));
});
