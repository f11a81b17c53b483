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
  ['the same card once another was added for something else', [card(1), card(2, new Date().toISOString())], 'card-1'],
  ['nothing in place of a card that is gone', [card(2)], ''],
])('a membership is paid with %s', (_, cards, expected) => {
  hold([card(1)]);
  const { result, rerender } = renderHook(() => useForm());
  hold(cards);
  rerender();
  expect(result.current).toBe(expected);
});

test.each([
  ['card-1', 'card-1'],
  ['', 'card-2'],
])(
  'a member who comes to the page with "%s" chosen, right after they added a card, pays with %s',
  (chosen, expected) => {
    hold([card(1), card(2, new Date().toISOString())]);
    expect(renderHook(() => useForm(chosen)).result.current).toBe(expected);
  },
);

test('a card that is replaced while the form is open pays by its new number', () => {
  const onChoose = jest.fn();
  const held = { ...card(1), uuid: 'former' };
  hold([held]);
  const { rerender } = renderHook(() => usePaymentPrefill({ selectedId: 'card-1', pick: () => undefined, onChoose }));
  hold([{ ...held, uuid: 'new' }]);
  rerender();
  expect(onChoose).toHaveBeenLastCalledWith(expect.objectContaining({ paymentMethodUuid: 'new' }));
});
