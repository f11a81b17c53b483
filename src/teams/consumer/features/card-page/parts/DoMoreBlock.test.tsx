/*
 * Checks that the balance transfer tile appears only on the page of the card that the offer
 * belongs to. The mocks give the member one eligible offer and name "first" as the owner's card.
 */
import type { ZelkCard } from '@core/features/zelk-card/types';
import { render, screen } from '@testing-library/react';
import { DoMoreBlock } from './DoMoreBlock';

jest.mock('@core/services/navigation/use-zelk-navigation', () => ({ useZelkNavigation: () => ({}) }));
jest.mock('@core/features/flags/flag-client', () => ({ useFlag: () => true }));
jest.mock('@core/features/wallet/WalletProvider', () => ({
  useWallet: () => ({ zelkOwnerCard: { uuid: 'first', role: 'OWNER' } }),
}));
jest.mock('../../balance-transfer/requests', () => ({
  useGetBalanceTransferSummaryQuery: () => ({ currentData: { eligible: true, offers: [{}] }, isLoading: false }),
}));

test.each([
  ['second', 0],
  ['first', 1],
])('the page of the %s own card shows %d balance transfer offers, which are of the first', (cardId, count) => {
  // Both cards are the member's own, so only the id can make the difference between the rows.
  render(<DoMoreBlock card={{ cardId, role: 'OWNER' } as ZelkCard} />);
  expect(screen.queryAllByText('Transfer balances to your card')).toHaveLength(count);
});
