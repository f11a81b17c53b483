import { fetcher } from '@app/teams/platform/features/network/fetcher';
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
  attempt: Pick<Attempt, 'headers'>;
}

/** Sends a booking with the security code that was typed into the vault's field. For the `send` of a submission. */
export async function sendBookingThroughVault<Answer>(
  collector: VaultCollector,
  { path, body, attempt }: VaultBooking,
): Promise<Answer> {
  const { data } = await fetcher.post<Answer>(
    path,
    { ...body },
    {
      auth: true,
      extraHeaders: attempt.headers,
      async transport(request) {
        collector.setCustomHeaders({ ...attempt.headers, Authorization: request.authorization });
        const { status, response } = await collector.submit(request.path, 'POST', {}, request.body as object);
        return { status, data: await response.json().catch(() => undefined) };
      },
    },
  );
  return data;
}
