import { submitThroughVault } from '@app/shared/card-entry/submit-through-vault';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import type { Attempt } from '@core/services/submission/types';
import type { VaultCollector } from '@platform/card-vault/types';
import { useState } from 'react';

/** The cards that pay for travel, and the chosen one: the Zelk Card until the member chooses. */
export function useTravelCard() {
  const { validPaymentAccounts, loadingWallet } = useWallet('travel');
  const cards = validPaymentAccounts as WalletCreditCard[];
  const [chosenId, setChosenId] = useState<number>();
  const card = cards.find(({ id }) => id === chosenId) ?? cards.find(({ isZelkCard }) => isZelkCard) ?? cards[0];
  return { cards, card, chooseCard: (id: number) => setChosenId(id), isLoading: loadingWallet };
}

interface VaultBooking {
  /** Holds "{{cvv}}" where the vault puts the security code. */
  body: object;
  path: string;
  attempt: Pick<Attempt, 'headers' | 'markSent'>;
}

/** Sends a booking with the security code that was typed into the vault's field. For the `send` of a submission. */
export async function sendBookingThroughVault<Answer>(
  collector: VaultCollector,
  { path, body, attempt }: VaultBooking,
): Promise<Answer> {
  const tracked: VaultCollector = {
    setCustomHeaders: (headers) => collector.setCustomHeaders(headers),
    submit(...request) {
      attempt.markSent();
      return collector.submit(...request);
    },
  };
  const { status, response } = await submitThroughVault(tracked, { path, headers: attempt.headers, body });
  const data: unknown = await response.json().catch(() => undefined);
  // In the form of the HTTP client's failures, which the error records are read from.
  if (!response.ok) throw { isAxiosError: true, response: { status, data } };
  return data as Answer;
}
